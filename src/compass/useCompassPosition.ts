import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useState } from "react";
import { onShownLocation, shownLocation } from "@/location/shownLocation";
import { accuracyNowM, positionAgeMs } from "@/location/positionAge";
import { useTrailMapUserLocation } from "@/location/useUserLocation";

/** While nothing leads anywhere, a phone that saves power is heard every 20 s. */
const SILENCE_MS = 45_000;
const REVIEW_MS = 5000;
const STEP_M = 10;

/** Null while the phone is heard, and its positions say themselves how good they are. */
function silentAccuracyM(): number | null {
  const fix = shownLocation();
  if (!fix || positionAgeMs(fix) < SILENCE_MS) return null;
  return Math.round((accuracyNowM(fix) ?? 0) / STEP_M) * STEP_M;
}

/** Where the user stands, and how far off that may be by now: it grows without a signal. */
export function useCompassPosition() {
  const { userLocation, userAccuracyM } = useTrailMapUserLocation();
  const isFocused = useIsFocused();
  const [silentM, setSilentM] = useState(silentAccuracyM);
  useEffect(() => {
    if (!isFocused) return;
    const review = () => setSilentM(silentAccuracyM());
    review();
    const timer = setInterval(review, REVIEW_MS);
    const endLocationWatch = onShownLocation(review);
    return () => {
      clearInterval(timer);
      endLocationWatch();
    };
  }, [isFocused]);
  return { userLocation, userAccuracyM: silentM ?? userAccuracyM };
}
