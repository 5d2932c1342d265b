/*
 * Derives two status issues about the location from the store. Both are returned on each render,
 * and their active flag tells whether they apply. They are never active together: the signal issue
 * needs a null reason, and with a null reason the location issue is off.
 */
import { useT } from "@/i18n";
import { useElapsed } from "@/lib/useElapsed";
import { whyNoLocation } from "@/location/locationErrors";
import { openLocationSettings } from "@/location/openLocationSettings";
import { HAS_APP_SETTINGS } from "@/platform/links";
import { useAppStore } from "@/store/appStore";
import type { StatusIssue } from "@/ui/status/StatusIssue";
import { locationProblem } from "./locationStatus";

/** Shorter signal losses are not shown. */
const LOCK_FAILURE_DELAY_MS = 1500;
/** Browsers don't report an approximate permission: positions that stay inaccurate for this long reveal it. */
const BETTER_FIX_WAIT_MS = 10_000;

/** Status issues about the location. */
export function useLocationIssues(onLongPress: () => void): StatusIssue[] {
  const t = useT();
  const status = useAppStore((state) => state.locationPermissionStatus);
  const reason = useAppStore(whyNoLocation);
  const lockFailed = useAppStore((state) => state.locationLockFailed);
  // Skips the delay and the permission status, but the issue still shows only while there is no
  // other reason.
  const forceLockFailed = useAppStore((state) => state.devForceLocationLockFailed);
  // On phones, an approximate grant counts as denied.
  const mayImprove = reason === "coarse" && status === "granted";
  // A coarse reason under a granted permission may just be a first inaccurate position, so it has
  // to last before it is reported. Other reasons are reported at once.
  const isApproximate = useElapsed(BETTER_FIX_WAIT_MS, mayImprove);
  // A failed lock counts only with a granted permission; otherwise the missing permission is the
  // problem to show.
  const noSignal = useElapsed(LOCK_FAILURE_DELAY_MS, status === "granted" && lockFailed);
  return [
    {
      key: "location",
      active: mayImprove ? isApproximate : reason !== null,
      severity: "critical",
      message: locationProblem(reason, t),
      pillIcon: "location-crosshairs",
      onPress: HAS_APP_SETTINGS ? () => void openLocationSettings() : undefined,
      onLongPress,
    },
    {
      key: "lockFailed",
      active: reason === null && (noSignal || forceLockFailed),
      severity: "warning",
      message: t("home.gpsLockFailed"),
      icon: "satellite-dish",
      pillIcon: "satellite-dish",
    },
  ];
}
