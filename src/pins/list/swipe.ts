type SwipeSide = "delete" | "favorite";
export type SwipePhase = "hidden" | SwipeSide | "deleteArmed" | "favoriteArmed";

/** Commit distance as a share of the row's width. */
export const COMMIT_FRACTION = 0.2;
const FLING_MIN_FRACTION = 0.1;
const FLING_VELOCITY = 1000;

/** Available swipe actions. The direction depends on the reading direction. */
export interface SwipeOffer {
  deleteSign: 1 | -1;
  canDelete: boolean;
  canFavorite: boolean;
}

/** Swipe state of a row; null at rest. */
export interface SwipeState {
  side: SwipeSide | null;
  armed: boolean;
}

interface SwipeMove extends SwipeState {
  offsetPx: number;
  /** Set when the commit distance was just crossed, in either direction. */
  crossed: boolean;
}

export function moveSwipe(
  before: SwipeState,
  translationPx: number,
  widthPx: number,
  { deleteSign, canDelete, canFavorite }: SwipeOffer,
): SwipeMove {
  "worklet";
  const side = translationPx * deleteSign > 0 ? "delete" : "favorite";
  const offsetPx = (side === "delete" ? canDelete : canFavorite) ? translationPx : 0;
  // A fast swipe can cross both ways between two events.
  if (offsetPx === 0) return { side: before.side, armed: false, offsetPx, crossed: before.armed };
  const armed = Math.abs(offsetPx) >= widthPx * COMMIT_FRACTION;
  const crossed = armed !== before.armed && (armed || side === before.side);
  return { side, armed, offsetPx, crossed };
}

/** Whether a release triggers the action: past the commit distance, or fast enough. */
export function commitsSwipe(
  { side, armed }: SwipeState,
  offsetPx: number,
  widthPx: number,
  velocityPxPerS: number,
  deleteSign: 1 | -1,
): boolean {
  "worklet";
  if (side === null) return false;
  const outward = velocityPxPerS * (side === "delete" ? deleteSign : -deleteSign);
  const isFling = outward > FLING_VELOCITY && Math.abs(offsetPx) >= widthPx * FLING_MIN_FRACTION;
  return armed || isFling;
}

export function phaseOf({ side, armed }: SwipeState): SwipePhase {
  "worklet";
  if (side === null) return "hidden";
  return armed ? `${side}Armed` : side;
}
