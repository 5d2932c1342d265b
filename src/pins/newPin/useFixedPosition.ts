/*
 * Holds a position that doesn't come from the phone's own measurement and lets the user replace it
 * from the clipboard or remove it. A paste that can't be read leaves the position alone and raises
 * a notice that goes away by itself.
 */
import { useEffect, useRef, useState } from "react";
import { parseCoordinates } from "@/geo/coordinates/coordinates";
import type { LatLng } from "@/geo/types";
import { pasteText } from "@/platform/clipboard";
import type { PendingPinSeed } from "@/store/types";
import { hapticCategoryPick } from "@/theme/haptics";

const NOTICE_MS = 2500;

/** The position of a form that was restored after a restart also has its accuracy and air pressure. */
type FixedPosition = LatLng & Pick<PendingPinSeed, "accuracy" | "pressureAtSave">;

/** A pasted or seeded position. */
export function useFixedPosition(initial: FixedPosition | null, reference: LatLng | null) {
  // initial counts only on the first render; later changes go through paste, clear or set.
  const [position, setPosition] = useState(initial);
  const [invalid, setInvalid] = useState(false);
  const notice = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(notice.current), []);

  async function paste() {
    // Stops the timer of an earlier notice. Otherwise, after failures at 0 and 2 seconds, the
    // first timer would hide the second notice at 2.5 seconds, after half a second.
    clearTimeout(notice.current);
    setInvalid(false);
    const parsed = parseCoordinates((await pasteText()) ?? "", reference);
    if (parsed) {
      hapticCategoryPick();
      // Replaces the whole object, so the accuracy and air pressure of a restored position don't
      // stay with the new coordinates.
      setPosition(parsed);
    } else {
      setInvalid(true);
      notice.current = setTimeout(() => setInvalid(false), NOTICE_MS);
    }
  }

  function clear() {
    hapticCategoryPick();
    setPosition(null);
  }

  return { position, invalid, paste, clear, set: setPosition };
}
