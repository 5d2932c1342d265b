import { useEffect, useRef, useState } from "react";
import { takePhoto } from "@/platform/camera";
import { useAppStore } from "@/store/appStore";
import { deletePersistedPhoto, persistPickedPhoto } from "@/store/photos";

function currentPhoto(pinId: string): string | null {
  return useAppStore.getState().pins.find(({ id }) => id === pinId)?.photoUri ?? null;
}

/** The earlier photo stays on the disk until it is clear which one the pin keeps. */
function setPhoto(pinId: string, photoUri: string | null): void {
  useAppStore.getState().updatePin(pinId, { photoUri }, { skipPhotoCleanup: true });
}

export type VisitPhoto = ReturnType<typeof useVisitPhoto>;

/** Photos taken at the target. Until the visit ends, the earlier one can be restored. */
export function useVisitPhoto(pinId: string) {
  /** What the pin showed before the first capture; undefined until there is one. */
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
