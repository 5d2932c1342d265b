import { useEffect, useRef, useState } from "react";
import { takePhoto } from "@/platform/camera";
import { useAppStore } from "@/store/appStore";
import { deletePersistedPhoto, persistPickedPhoto } from "@/store/photos";

function currentPhoto(pinId: string): string | null {
  return useAppStore.getState().pins.find(({ id }) => id === pinId)?.photoUri ?? null;
}

/** `skipPhotoCleanup` keeps the replaced file, so that it can be restored. */
function setPhoto(pinId: string, photoUri: string | null): void {
  useAppStore.getState().updatePin(pinId, { photoUri }, { skipPhotoCleanup: true });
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
    if (latest.current === undefined) setEarlier(now);
    else if (now && now !== latest.current) void deletePersistedPhoto(now);
    setPhoto(pinId, uri);
  }

  function discard() {
    if (earlier === undefined) return;
    if (photo && photo !== earlier) void deletePersistedPhoto(photo);
    setPhoto(pinId, earlier);
    setEarlier(undefined);
  }

  return {
    take: isSaved ? take : null,
    discard,
    canDiscard: earlier !== undefined && photo !== earlier,
  };
}
