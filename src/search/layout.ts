import { MAP_RAIL_EDGE_RESERVE, MAP_TOP_CONTROL_INSET } from "@/map/rail/metrics";
import type { EdgeInsets } from "@/platform/map/types";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { MAP_SHEET_HANDLE_AREA } from "./sheet/sheetMotion";

export const SEARCH_BAR_HEIGHT = 48;
/** Centres the bar on the pills of the map. */
const BAR_TOP = MAP_TOP_CONTROL_INSET + (PILL_COLLAPSED_SIZE - SEARCH_BAR_HEIGHT) / 2;
/** Margin at the start of the bar. */
export const BAR_MARGIN = 12;
/** Gap between the controls over the map. */
export const CONTROL_GAP = 8;
export const SEARCH_SHEET_HEADER_HEIGHT = 44;
/** Room for the shadows above and below the chips of the favourites. */
export const FAVORITE_STRIP_SHADOW_PAD = 8;
/** Share of the window's height. */
const SEARCH_HALF_SNAP_FRACTION = 0.45;

/** In wider windows the sheet is a column beside the map. */
const MIN_WIDE_WINDOW = 700;
const COLUMN_WIDTH = 380;

/** Margin around the places that the camera frames. */
const SEARCH_CAMERA_INSET = 48;
/** Half the size of the largest marker, with its border. */
const MARKER_RADIUS = 20;
/** Height that the camera has at least, however tall the sheet is. */
const MIN_CAMERA_HEIGHT = 60;

interface Window {
  width: number;
  height: number;
  /** Safe-area insets. */
  top: number;
  bottom: number;
  /** Height of the favourites with their shadows; 0 while they are hidden. */
  stripHeight: number;
}

/** Heights are measured from the bottom of the window, except for `barBottom`. */
export interface SearchLayout {
  height: number;
  barBottom: number;
  /** Greatest height of the sheet. */
  ceiling: number;
  /** Only the sheet's header shows. */
  peek: number;
  half: number;
  /** Width of the sheet beside the map; null if it lies over the map. */
  columnWidth: number | null;
}

export function searchLayout({ width, height, top, bottom, stripHeight }: Window): SearchLayout {
  const barBottom = top + BAR_TOP + SEARCH_BAR_HEIGHT;
  const controlsBottom =
    stripHeight === 0
      ? barBottom
      : barBottom + CONTROL_GAP + stripHeight - 2 * FAVORITE_STRIP_SHADOW_PAD;
  const peek = MAP_SHEET_HANDLE_AREA + SEARCH_SHEET_HEADER_HEIGHT + bottom;
  return {
    height,
    barBottom,
    ceiling: height - controlsBottom - CONTROL_GAP,
    peek,
    half: Math.max(peek, Math.round(height * SEARCH_HALF_SNAP_FRACTION)),
    columnWidth: width < MIN_WIDE_WINDOW ? null : COLUMN_WIDTH,
  };
}

/** Snap indexes of a list. */
export const LIST_SNAPS = { peek: 0, half: 1, full: 2 } as const;

export const listSnaps = ({ peek, half, ceiling }: SearchLayout) => [peek, half, ceiling];

/** Snap indexes of other content, which is shown in full. */
export const CONTENT_SNAPS = { peek: 0, content: 1 } as const;

export const contentSnaps = ({ peek, ceiling }: SearchLayout, contentHeight: number) => [
  peek,
  Math.max(peek + 1, Math.min(ceiling, peek + contentHeight)),
];

/** Parts of the map covered by the bar and by a sheet of this height. */
export function coveredInsets(
  { height, barBottom, columnWidth }: SearchLayout,
  sheetHeight: number,
  isRtl: boolean,
): Required<EdgeInsets> {
  if (columnWidth === null) {
    const maxBottom = height - barBottom - 2 * SEARCH_CAMERA_INSET - MIN_CAMERA_HEIGHT;
    return { top: barBottom, bottom: Math.min(sheetHeight, maxBottom), left: 0, right: 0 };
  }
  const column = BAR_MARGIN + columnWidth;
  return { top: 0, bottom: 0, left: isRtl ? 0 : column, right: isRtl ? column : 0 };
}

/** Padding of the camera, which also keeps clear of the map's controls. */
export function cameraPadding(
  { top, bottom, left, right }: Required<EdgeInsets>,
  isRtl: boolean,
): Required<EdgeInsets> {
  const railInset = MAP_RAIL_EDGE_RESERVE + MARKER_RADIUS;
  return {
    top: Math.round(top + SEARCH_CAMERA_INSET),
    bottom: Math.round(bottom + SEARCH_CAMERA_INSET),
    left: left + (isRtl ? railInset : SEARCH_CAMERA_INSET),
    right: right + (isRtl ? SEARCH_CAMERA_INSET : railInset),
  };
}
