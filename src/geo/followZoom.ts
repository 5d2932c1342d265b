export const FOLLOW_ZOOM_START_MPH_DEFAULT = 10;
export const FOLLOW_ZOOM_FULL_MPH_DEFAULT = 65;
/** Zoom at high speed. */
export const FOLLOW_ZOOM_MIN_DEFAULT = 15.5;
/** Zoom at rest and at low speed. */
export const FOLLOW_ZOOM_MAX_DEFAULT = 18;
export const FOLLOW_PITCH_DEFAULT_DEG = 35;

/** Zooming out is twice as fast as zooming in, so that the road ahead is visible early. */
export const FOLLOW_ZOOM_OUT_TAU_S = 2.5;
export const FOLLOW_ZOOM_IN_TAU_S = 5;

export const FOLLOW_ZOOM_START_MPH_OPTIONS = [5, 10, 15, 20, 25] as const;
export const FOLLOW_ZOOM_FULL_MPH_OPTIONS = [35, 45, 55, 65, 75] as const;
export const FOLLOW_ZOOM_MIN_OPTIONS = [14, 14.5, 15, 15.5, 16, 16.5] as const;
export const FOLLOW_ZOOM_MAX_OPTIONS = [17, 17.5, 18, 18.5, 19] as const;
export const FOLLOW_PITCH_OPTIONS_DEG = [20, 25, 30, 35, 40, 45, 50, 55, 60] as const;

const M_S_PER_MPH = 0.44704;

export interface FollowZoomTuning {
  startMph: number;
  fullMph: number;
  minZoom: number;
  maxZoom: number;
}

export interface FollowZoomState {
  zoom: number;
  /** Zoom levels per second. */
  velocity: number;
}

/** Zoom for a ground speed: close up when slow, wide when fast. */
export function followZoomForSpeed(
  speedMS: number | null | undefined,
  { startMph, fullMph, minZoom, maxZoom }: FollowZoomTuning,
): number {
  const wideZoom = Math.min(minZoom, maxZoom);
  const speed = speedMS != null && speedMS > 0 ? speedMS : 0;
  const start = startMph * M_S_PER_MPH;
  const full = fullMph * M_S_PER_MPH;
  if (speed <= start) return maxZoom;
  if (speed >= full || full <= start) return wideZoom;
  return maxZoom + ((wideZoom - maxZoom) * (speed - start)) / (full - start);
}

/**
 * One step of a critically damped spring towards the target zoom. The solution is exact for any
 * step length, so late timer ticks cause no overshoot.
 */
export function stepFollowZoom(
  { zoom, velocity }: FollowZoomState,
  targetZoom: number,
  elapsedS: number,
): FollowZoomState {
  const omega = 1 / (targetZoom < zoom ? FOLLOW_ZOOM_OUT_TAU_S : FOLLOW_ZOOM_IN_TAU_S);
  const offset = zoom - targetZoom;
  const drift = velocity + omega * offset;
  const decay = Math.exp(-omega * elapsedS);
  return {
    zoom: targetZoom + (offset + drift * elapsedS) * decay,
    velocity: (velocity - omega * drift * elapsedS) * decay,
  };
}
