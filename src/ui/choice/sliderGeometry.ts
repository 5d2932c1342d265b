interface SliderRange {
  min: number;
  max: number;
  step: number;
}

/** The thumb's centre stays this far from the ends of the control. */
const END_PX = 10;
const THUMB_GAP_PX = 6;
const ZERO_GAP_PX = 4;
const MIN_SEGMENT_PX = 1;
const DOT_NEAR_THUMB_PX = 7;
const DOT_NEAR_ZERO_PX = 5;

const clamp = (value: number, { min, max }: SliderRange) => Math.min(Math.max(value, min), max);

/** Adding 0 turns -0 into 0. */
const toStep = (value: number, range: SliderRange) =>
  clamp(Math.round(value / range.step) * range.step, range) + 0;

/** Position of a value, from the leading edge. */
export function sliderPosition(value: number, range: SliderRange, width: number): number {
  const travel = Math.max(0, width - 2 * END_PX);
  return ((value - range.min) / (range.max - range.min)) * travel + END_PX;
}

/** The value under a touch at `x` from the leading edge. */
export function sliderValueAt(x: number, range: SliderRange, width: number): number {
  const ratio = (x - END_PX) / Math.max(1, width - 2 * END_PX);
  const clamped = Math.min(Math.max(ratio, 0), 1);
  return toStep(range.min + clamped * (range.max - range.min), range);
}

/** The value after a key press or a screen reader's order to change it; null for other keys. */
export function sliderValueAfter(
  order: string,
  value: number,
  range: SliderRange,
  isRtl: boolean,
): number | null {
  const steps: Record<string, number> = {
    increment: 1,
    decrement: -1,
    ArrowUp: 1,
    ArrowDown: -1,
    ArrowRight: isRtl ? -1 : 1,
    ArrowLeft: isRtl ? 1 : -1,
    Home: -Infinity,
    End: Infinity,
  };
  const step = steps[order];
  return step === undefined ? null : toStep(clamp(value + step * range.step, range), range);
}

export interface TrackSegment {
  from: number;
  to: number;
  active: boolean;
  /** Side of the control at which the segment lies. */
  end?: "start" | "end";
}

/** The parts of the track: it is filled from zero to the thumb. */
export function sliderSegments(value: number, range: SliderRange, width: number): TrackSegment[] {
  const thumb = sliderPosition(value, range, width);
  const zero = sliderPosition(clamp(0, range), range, width);
  const [before, after] = [thumb - THUMB_GAP_PX, thumb + THUMB_GAP_PX];
  const segments: TrackSegment[] = [
    { from: 0, to: value > 0 ? zero - ZERO_GAP_PX : before, active: false, end: "start" },
    { from: value < 0 ? zero : after, to: width, active: false, end: "end" },
  ];
  if (value > 0) segments.push({ from: zero, to: before, active: true });
  if (value < 0) segments.push({ from: after, to: zero - ZERO_GAP_PX, active: true });
  return segments.filter(({ from, to }) => to - from > MIN_SEGMENT_PX);
}

/** A dot at each step, except under the thumb and at the gap of the zero point. */
export function sliderDots(value: number, range: SliderRange, width: number) {
  const thumb = sliderPosition(value, range, width);
  const zero = sliderPosition(clamp(0, range), range, width);
  const count = Math.floor((range.max - range.min) / range.step + 1e-6) + 1;
  return Array.from({ length: count }, (_, index) => {
    const at = range.min + index * range.step;
    const active = value > 0 ? at > 0 && at <= value : at < 0 && at >= value;
    return { value: at, x: sliderPosition(at, range, width), active };
  }).filter(
    ({ x }) =>
      Math.abs(x - thumb) >= DOT_NEAR_THUMB_PX &&
      (value === 0 || Math.abs(x - zero) >= DOT_NEAR_ZERO_PX),
  );
}
