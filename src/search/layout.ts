import { MAP_RAIL_EDGE_RESERVE, MAP_TOP_CONTROL_INSET } from "@/map/rail/metrics";
import type { EdgeInsets } from "@/platform/map/types";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";

export const SEARCH_BAR_HEIGHT = 48;
/** In line with the controls at the other side. */
const BAR_TOP = MAP_TOP_CONTROL_INSET + (PILL_COLLAPSED_SIZE - SEARCH_BAR_HEIGHT) / 2;
export const BAR_SIDE = 12;
export const SHEET_HANDLE_AREA = 28;
export const SHEET_HEADER_HEIGHT = 44;
export const BELOW_BAR = 8;
/** The favourites below the bar have room for their shadows, above and below. */
export const STRIP_SHADOW_PAD = 8;
const HALF = 0.45;

/** From this width on the sheet stands beside the map instead of over it. */
const WIDE = 700;
const COLUMN_WIDTH = 380;

/** Around what the camera frames. */
const CAMERA_INSET = 48;
/** From a place to the edge of its largest mark. */
const MARKER_REACH = 20;
/** However tall the sheet is, the camera has this much to aim at. */
const LEAST_ROOM = 60;

interface Window {
  width: number;
  height: number;
  top: number;
  bottom: number;
  /** Of the favourites, with the room for their shadows; 0 while there are none. */
  stripHeight: number;
}

export interface SearchLayout {
  height: number;
  barBottom: number;
  /** The greatest height of the sheet. */
  ceiling: number;
  /** With only its title showing. */
  peek: number;
  half: number;
  /** The sheet's width where it stands beside the map. */
  columnWidth: number | null;
}

export function searchLayout({ width, height, top, bottom, stripHeight }: Window): SearchLayout {
  const barBottom = top + BAR_TOP + SEARCH_BAR_HEIGHT;
  const controlsBottom =
    stripHeight === 0 ? barBottom : barBottom + BELOW_BAR + stripHeight - 2 * STRIP_SHADOW_PAD;
  const peek = SHEET_HANDLE_AREA + SHEET_HEADER_HEIGHT + bottom;
  return {
    height,
    barBottom,
    ceiling: height - controlsBottom - BELOW_BAR,
    peek,
    half: Math.max(peek, Math.round(height * HALF)),
    columnWidth: width < WIDE ? null : COLUMN_WIDTH,
  };
}

/** The heights at which a list rests: its title, half of the window, everything. */
export const LIST_SNAPS = { peek: 0, half: 1, full: 2 } as const;

export const listSnaps = ({ peek, half, ceiling }: SearchLayout) => [peek, half, ceiling];

/** What isn't a list rests as tall as it is, or with its title only. */
export const CONTENT_SNAPS = { peek: 0, content: 1 } as const;

export const contentSnaps = ({ peek, ceiling }: SearchLayout, contentHeight: number) => [
  peek,
  Math.max(peek + 1, Math.min(ceiling, peek + contentHeight)),
];

/** What the bar and a sheet of that height leave of the map, as distances from its edges. */
export function freeInsets(
  { height, barBottom, columnWidth }: SearchLayout,
  sheetHeight: number,
  isRtl: boolean,
): Required<EdgeInsets> {
  if (columnWidth === null) {
    const bottom = Math.min(sheetHeight, height - barBottom - 2 * CAMERA_INSET - LEAST_ROOM);
    return { top: barBottom, bottom, left: 0, right: 0 };
  }
  const covered = BAR_SIDE + columnWidth;
  return { top: 0, bottom: 0, left: isRtl ? 0 : covered, right: isRtl ? covered : 0 };
}

/** What is framed keeps clear of the edges, and of the controls at the end of the map. */
export function cameraPadding(
  { top, bottom, left, right }: Required<EdgeInsets>,
  isRtl: boolean,
): Required<EdgeInsets> {
  const beyondRail = MAP_RAIL_EDGE_RESERVE + MARKER_REACH;
  return {
    top: Math.round(top + CAMERA_INSET),
    bottom: Math.round(bottom + CAMERA_INSET),
    left: left + (isRtl ? beyondRail : CAMERA_INSET),
    right: right + (isRtl ? CAMERA_INSET : beyondRail),
  };
}
