import { RAD_PER_DEG } from "@/geo/geodesy";
import type { RotationVectorSample } from "@/platform/rotation";
import { useAppStore } from "@/store/appStore";

const INTERVAL_MS = 1000;
const BEST_ACCURACY = 3;

/** A phone that lies flat, as its magnetic sensor tells it. */
function sampleAt(trueDeg: number): RotationVectorSample {
  const { cachedDeclination, headingTrim } = useAppStore.getState();
  const half = ((cachedDeclination + headingTrim - trueDeg) * RAD_PER_DEG) / 2;
  return { qx: 0, qy: 0, qz: Math.sin(half), qw: Math.cos(half), accuracy: BEST_ACCURACY };
}

/** Tells the heading of a staged scene until it is stopped; null while none holds the phone. */
export function tellStagedRotation(
  listener: (sample: RotationVectorSample) => void,
): (() => void) | null {
  const headingDeg = useAppStore.getState().staged?.headingDeg;
  if (headingDeg === undefined) return null;
  const tell = () => listener(sampleAt(headingDeg));
  tell();
  const timer = setInterval(tell, INTERVAL_MS);
  return () => clearInterval(timer);
}
