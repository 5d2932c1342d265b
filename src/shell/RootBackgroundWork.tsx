import { useGlobalLocationWatcher } from "@/location/useGlobalLocationWatcher";
import { useMagneticDeclination } from "@/location/useMagneticDeclination";
import { useAltitudeReconciler } from "@/pins/useAltitudeReconciler";

/**
 * The work that goes on for as long as the app is shown. It draws nothing and stands beside the
 * screens, so that neither redraws the other.
 */
export function RootBackgroundWork() {
  useGlobalLocationWatcher();
  useMagneticDeclination();
  useAltitudeReconciler();
  return null;
}
