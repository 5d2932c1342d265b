import { CANVAS_SIZE, DIAL_REACH } from "@/compass/dial/geometry";
import { DEV_TAB_ENABLED } from "@/platform/buildFlags";
import { TAB_GAP, TAB_PADDING, TAB_SIZE, tabBarScale } from "@/ui/layout/tabMetrics";

/** Height of the title, and of the card that replaces it while the phone points at a pin. */
export const PIN_REVEAL_HEIGHT = 60;
/** Height of the tray of nearby pins above the tab bar. */
const NEARBY_TRAY_HEIGHT = 76;
/** Distance between the tray and the button above it. */
const TRAY_MARGIN = 8;
export const NEARBY_TRAY_GAP = 12;
/** Space below the dial and its lock button. */
const DIAL_BOTTOM_PADDING = 116;
const LOCK_HEIGHT = 48;
/** Space between the dial and its lock button, for the chips on the dial's ring. */
export const LOCK_GAP = 28;
const SECOND_ROW_HEIGHT = 44;
const LOCK_BLOCK_HEIGHT = LOCK_GAP + LOCK_HEIGHT;
/** Height of the coordinates and the elevation. */
export const DETAILS_HEIGHT = 46;
/** Additional height with the weather chip. */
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
  /** Height covered by the tab bar, from the window's lower edge. */
  tabBarClearance: number;
  /** Whether the weather chip is shown. */
  hasWeather: boolean;
}

export interface DialFit {
  compassScale: number;
  /** Distance from the window's lower edge to the dial's button. */
  bottomPadding: number;
  /** Whether there is room for only one row of buttons. */
  isTight: boolean;
}

/** Size of the dial in a portrait window, between the header and the tray. */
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

const MAX_TABS = DEV_TAB_ENABLED ? 6 : 5;

/**
 * Radius of the largest dial that fits into an upper corner of a low window, beside the tab bar. Since
 * the dial is round, it may reach below the bar's upper edge.
 */
export function fitDialInCorner({ width, height, top, bottom, tabBarClearance }: Room): number {
  const barWidth = (MAX_TABS * (TAB_SIZE + TAB_GAP) + 2 * TAB_PADDING) * tabBarScale(height);
  const x = (width - barWidth) / 2 - EDGE;
  const y = height - tabBarClearance - top - EDGE;
  // The circle that touches both edges of the window, and the corner of the bar at (x, y) but for the gap.
  const sum = x + y + EDGE;
  const beforeBar = sum - Math.sqrt(sum * sum - x * x - y * y + EDGE * EDGE);
  return Math.min(beforeBar, (height - top - bottom - 2 * EDGE) / 2);
}
