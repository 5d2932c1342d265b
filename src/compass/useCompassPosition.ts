import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useState } from "react";
import { accuracyNowM, positionAgeMs } from "@/location/positionAge";
import { onShownLocation, shownLocation } from "@/location/shownLocation";
import { useTrailMapUserLocation } from "@/location/useUserLocation";

/** Outside navigation, fixes come every 20 s in power-saver mode. */
const SILENCE_MS = 45_000;
const REVIEW_MS = 5000;
const STEP_M = 10;

/** Estimated error of a position that is over 45 s old; null for a newer one. */
function silentAccuracyM(): number | null {
  const fix = shownLocation();
  if (!fix || positionAgeMs(fix) < SILENCE_MS) return null;
  return Math.round((accuracyNowM(fix) ?? 0) / STEP_M) * STEP_M;
}

/** The user's position with its error, which grows as the position gets older. */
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
