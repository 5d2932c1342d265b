/** Opacity of the arrow and the distance during the arrival. */
export function guidanceOpacity(progress: number): number {
  "worklet";
  return 1 - Math.min(1, Math.max(0, progress) / 0.3);
}

/** Opacity and scale of the arrival content. */
export function arrivalContentLook(progress: number): { opacity: number; scale: number } {
  "worklet";
  const shareUntil = (end: number) => Math.max(0, Math.min(1, (progress - 0.3) / (end - 0.3)));
  return { opacity: shareUntil(0.7), scale: 0.8 + 0.2 * shareUntil(0.8) };
}

const SPACER_PX = 100;
/** Height of the content at scale 1, from the middle of the window down. */
const FULL_PX = 304;

/** The scale at which the arrival content fits the window. */
export function arrivalScale(windowHeight: number): number {
  return Math.max(0.7, Math.min(1, (windowHeight / 2 - SPACER_PX) / FULL_PX));
}
