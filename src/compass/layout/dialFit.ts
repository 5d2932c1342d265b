import { CANVAS_SIZE, DIAL_REACH } from "@/compass/dial/geometry";
import { DEV_TAB_ENABLED } from "@/platform/buildFlags";
import { TAB_GAP, TAB_PADDING, TAB_SIZE, tabBarScale } from "@/ui/layout/tabMetrics";

/** The title and, in its place, the card of what the phone points at. */
export const PIN_REVEAL_HEIGHT = 60;
/** Height of the tray of nearby pins above the tab bar. */
const NEARBY_TRAY_HEIGHT = 76;
/** Between the tray and the button above it. */
const TRAY_MARGIN = 8;
export const NEARBY_TRAY_GAP = 12;
/** Below the dial and its lock button. */
const DIAL_BOTTOM_PADDING = 116;
const LOCK_HEIGHT = 48;
/** Between the dial and its lock button, where chips on the dial's ring reach. */
export const LOCK_GAP = 28;
const SECOND_ROW_HEIGHT = 44;
const LOCK_BLOCK_HEIGHT = LOCK_GAP + LOCK_HEIGHT;
/** Coordinates and elevation. */
export const DETAILS_HEIGHT = 46;
/** The chip that stands beside the elevation is higher. */
const WEATHER_HEIGHT = 15;
const EDGE = 16;

const MIN_SCALE = 0.55;
/** Largest dial on a tablet. */
const TABLET_SIDE = 600;
const TABLET_DIAL = 480;

export interface Room {
  width: number;
  height: number;
  top: number;
  bottom: number;
  /** What the tab bar covers, from the window's lower edge. */
  tabBarClearance: number;
  /** It stands beside the elevation. */
  hasWeather: boolean;
}

export interface DialFit {
  compassScale: number;
  /** From the window's lower edge to the dial's button. */
  bottomPadding: number;
  /** There is room for one row of buttons only. */
  isTight: boolean;
}

/** The dial in the middle of an upright screen, between what stands above and below it. */
export function fitDialInColumn(room: Room): DialFit {
  const { width, height, top, bottom, tabBarClearance } = room;
  const detailsHeight = DETAILS_HEIGHT + (room.hasWeather ? WEATHER_HEIGHT : 0);
  const trayOverlap = Math.max(
    0,
    tabBarClearance +
      NEARBY_TRAY_GAP +
      NEARBY_TRAY_HEIGHT +
      TRAY_MARGIN -
      (bottom + DIAL_BOTTOM_PADDING),
  );
  const available = height - top - bottom - PIN_REVEAL_HEIGHT - detailsHeight - DIAL_BOTTOM_PADDING;
  const byHeight = (available - LOCK_BLOCK_HEIGHT - trayOverlap - EDGE) / CANVAS_SIZE;
  const byWidth = (width - 2 * EDGE) / (2 * DIAL_REACH);
  const cap = Math.min(width, height) >= TABLET_SIDE ? TABLET_DIAL / CANVAS_SIZE : Infinity;
  const compassScale = Math.max(MIN_SCALE, Math.min(byWidth, byHeight, cap));
  const slack = available - (CANVAS_SIZE * compassScale + LOCK_BLOCK_HEIGHT);
  const trayLift = Math.max(0, Math.min(2 * trayOverlap - slack, slack));
  const isTight = slack - trayLift < SECOND_ROW_HEIGHT;
  return { compassScale, bottomPadding: bottom + DIAL_BOTTOM_PADDING + trayLift, isTight };
}

const MOST_TABS = DEV_TAB_ENABLED ? 6 : 5;

/**
 * The reach of the largest dial in an upper corner of a low window. The tab bar stands in the middle
 * of the lower edge: a circle may come nearer to it than a box could.
 */
export function fitDialInCorner({ width, height, top, bottom, tabBarClearance }: Room): number {
  const barWidth = (MOST_TABS * (TAB_SIZE + TAB_GAP) + 2 * TAB_PADDING) * tabBarScale(height);
  const x = (width - barWidth) / 2 - EDGE;
  const y = height - tabBarClearance - top - EDGE;
  // It touches both edges and, but for the gap, the corner of the bar at (x, y).
  const sum = x + y + EDGE;
  const beforeBar = sum - Math.sqrt(sum * sum - x * x - y * y + EDGE * EDGE);
  return Math.min(beforeBar, (height - top - bottom - 2 * EDGE) / 2);
}
