const GROUPED_ROW_RADII = { outer: 16, inner: 4 };
/** Gap between the rows of a group. */
export const GROUPED_ROW_GAP = 3;

/** How far the corners change before the swiped row lets go of its group. */
const PRE_DETACH_MORPH = 0.5;
/** Share of the swiped row's offset by which the rows beside it lean after it. */
const NEIGHBOR_PULL = 17 / 111;

export type GroupedPosition = "solo" | "top" | "middle" | "bottom";

/** A row that takes part in its list's swipes; the ids are those of its neighbours in the group. */
export interface GroupedRowItem {
  id: string;
  position: GroupedPosition;
  aboveId: string | null;
  belowId: string | null;
}

/** A bare position gives a row its corners and keeps it out of the swipes. */
export type GroupedRow = GroupedRowItem | GroupedPosition;

interface RowCorners {
  top: number;
  bottom: number;
}

/** A swipe as it is at one moment. */
export interface SwipeMoment {
  activeId: string | null;
  aboveId: string | null;
  belowId: string | null;
  /** Sideways offset of the swiped row, in px. */
  tx: number;
  /** The offset at which the row lets go. */
  threshold: number;
  /** 0 while the row belongs to its group, 1 when it has let go. */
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

/** The corners as a style. */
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

/** The swiped row rounds off as it lets go, and so do the corners that face it. */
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
  // When the swiped row is gone, its neighbour may be the end of the group.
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

/** How far the neighbours lean: after the finger, then from where they were let go. */
export function neighborOffset(tx: number, follow: number, released: number, hold: number): number {
  "worklet";
  return tx * NEIGHBOR_PULL * follow + released * hold;
}
