/** Corner radii at the ends of a group and between its rows. */
export const GROUPED_ROW_RADII = { outer: 16, inner: 4 };
/** Gap between the rows of a group. */
export const GROUPED_ROW_GAP = 3;

/** Share of the corner animation that follows the finger; the rest runs when the swipe arms. */
const PRE_DETACH_MORPH = 0.5;
/** Offset of the neighbouring rows, as a share of the swiped row's. */
const NEIGHBOR_PULL = 17 / 111;

export type GroupedPosition = "solo" | "top" | "middle" | "bottom";

/** A row that can be swiped, with the ids of the rows next to it in its group. */
export interface GroupedRowItem {
  id: string;
  position: GroupedPosition;
  aboveId: string | null;
  belowId: string | null;
}

/** A row given by its position only isn't animated. */
export type GroupedRow = GroupedRowItem | GroupedPosition;

interface RowCorners {
  top: number;
  bottom: number;
}

/** Current values of a swipe. */
export interface SwipeMoment {
  activeId: string | null;
  aboveId: string | null;
  belowId: string | null;
  /** Sideways offset of the swiped row, in px. */
  tx: number;
  /** Offset at which the swipe arms: a release then runs its action. */
  threshold: number;
  /** From 0 to 1 while the row detaches from its group. */
  detach: number;
  deleting: boolean;
}

export function groupedPositionAt(index: number, count: number): GroupedPosition {
  if (count === 1) return "solo";
  if (index === 0) return "top";
  return index === count - 1 ? "bottom" : "middle";
}

export function groupedCornerRadii(position: GroupedPosition): RowCorners {
  "worklet";
  const { outer, inner } = GROUPED_ROW_RADII;
  return {
    top: position === "top" || position === "solo" ? outer : inner,
    bottom: position === "bottom" || position === "solo" ? outer : inner,
  };
}

export function cornerStyle({ top, bottom }: RowCorners) {
  "worklet";
  return {
    borderTopLeftRadius: top,
    borderTopRightRadius: top,
    borderBottomLeftRadius: bottom,
    borderBottomRightRadius: bottom,
  };
}

export function groupedRowRadii(position: GroupedPosition = "solo") {
  return cornerStyle(groupedCornerRadii(position));
}

/** Corner radii during a swipe: those of the swiped row and those facing it grow. */
export function swipedCorners(row: GroupedRow, swipe: SwipeMoment): RowCorners {
  "worklet";
  const isItem = typeof row !== "string";
  const base = groupedCornerRadii(isItem ? row.position : row);
  if (!isItem || swipe.activeId === null) return base;

  const { outer, inner } = GROUPED_ROW_RADII;
  const pulled =
    swipe.deleting || swipe.threshold <= 0
      ? 0
      : Math.min(Math.abs(swipe.tx) / swipe.threshold, 1) * PRE_DETACH_MORPH;
  const morph = Math.min(Math.max(swipe.detach, pulled), 1);
  const round = (rest: number) => rest + (outer - rest) * morph;
  // A deleted row can leave its neighbour at the end of the group.
  const restBeside = (beyondId: string | null, now: number) =>
    swipe.deleting ? (beyondId === null ? outer : inner) : now;

  switch (row.id) {
    case swipe.activeId:
      return { top: round(base.top), bottom: round(base.bottom) };
    case swipe.aboveId:
      return { top: base.top, bottom: round(restBeside(swipe.belowId, base.bottom)) };
    case swipe.belowId:
      return { top: round(restBeside(swipe.aboveId, base.top)), bottom: base.bottom };
    default:
      return base;
  }
}

/** Offset of the neighbouring rows: first it follows the finger, then it springs back. */
export function neighborOffset(tx: number, follow: number, released: number, hold: number): number {
  "worklet";
  return tx * NEIGHBOR_PULL * follow + released * hold;
}
