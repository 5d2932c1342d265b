import { useEffect, useRef, useState } from "react";
import { takePhoto } from "@/platform/camera";
import { useAppStore } from "@/store/appStore";
import { deletePersistedPhoto, persistPickedPhoto } from "@/store/photos";

function currentPhoto(pinId: string): string | null {
  return useAppStore.getState().pins.find(({ id }) => id === pinId)?.photoUri ?? null;
}

export type VisitPhoto = ReturnType<typeof useVisitPhoto>;

/** Takes photos of the target. The pin's earlier photo can be restored until the screen is left. */
export function useVisitPhoto(pinId: string) {
  /** The pin's photo before the first capture of this visit; undefined before that capture. */
  const [earlier, setEarlier] = useState<string | null>();
  const photo = useAppStore(({ pins }) => pins.find(({ id }) => id === pinId)?.photoUri ?? null);
  const isSaved = useAppStore(({ pins }) => pins.some(({ id }) => id === pinId));

  const latest = useRef(earlier);
  useEffect(() => {
    latest.current = earlier;
  }, [earlier]);
  useEffect(
    () => () => {
      const now = currentPhoto(pinId);
      if (latest.current && now && now !== latest.current)
        void deletePersistedPhoto(latest.current);
    },
    [pinId],
  );

  async function take() {
    const outcome = await takePhoto();
    if (outcome.kind !== "taken") return;
    const uri = await persistPickedPhoto(outcome.uri).catch(() => null);
    if (!uri) return;
    const now = currentPhoto(pinId);
    const isFirst = latest.current === undefined;
    if (isFirst) setEarlier(now);
    // The earlier photo is kept, so that it can be restored.
    const skipPhotoCleanup = isFirst || now === latest.current;
    useAppStore.getState().updatePin(pinId, { photoUri: uri }, { skipPhotoCleanup });
  }

  function discard() {
    if (earlier === undefined) return;
    useAppStore.getState().updatePin(pinId, { photoUri: earlier });
    setEarlier(undefined);
  }

  return {
    take: isSaved ? take : null,
    discard,
    canDiscard: earlier !== undefined && photo !== earlier,
  };
}
