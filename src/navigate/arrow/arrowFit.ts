/** The arrow as it is drawn; it is then scaled to the room there is. */
export const NAV_ARROW_SIZE = 240;

const MARGIN_PX = 16;
const LEAST_SIZE_PX = 150;
const WINDOW_SHARE = 0.5;

/** In px from the top of the arrow's area; 0 while not measured. */
export interface FitMeasures {
  areaHeight: number;
  headerBottom: number;
  /** Of the arrival column, which stands at the side: the arrow may reach up beside it. */
  etaHeight: number;
  readoutTop: number;
  windowWidth: number;
}

/** The arrow as large as the room between the texts allows, and in its middle. */
export function fitArrow(measures: FitMeasures): { scale: number; offset: number } {
  const { areaHeight, headerBottom, etaHeight, readoutTop, windowWidth } = measures;
  if (areaHeight <= 0 || headerBottom <= 0) return { scale: 1, offset: 0 };
  const top = headerBottom - etaHeight + MARGIN_PX;
  const bottom = (readoutTop > 0 ? readoutTop : areaHeight) - MARGIN_PX;
  const size = Math.max(LEAST_SIZE_PX, Math.min(windowWidth * WINDOW_SHARE, bottom - top));
  const highest = top + size / 2;
  const lowest = bottom - size / 2;
  const center =
    highest > lowest ? (top + bottom) / 2 : Math.max(highest, Math.min(lowest, areaHeight / 2));
  return { scale: size / NAV_ARROW_SIZE, offset: center - areaHeight / 2 };
}
