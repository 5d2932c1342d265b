import { useEffect, useState } from "react";
import { useT } from "@/i18n";
import { whyNoLocation } from "@/location/locationErrors";
import { HAS_APP_SETTINGS, openAppSettings } from "@/platform/links";
import { useAppStore } from "@/store/appStore";
import type { StatusIssue } from "@/ui/status/StatusIssue";
import { locationProblem } from "./locationStatus";

/** Shorter signal losses are not shown. */
const LOCK_FAILURE_DELAY_MS = 1500;

function useHeldFor(condition: boolean, ms: number): boolean {
  const [held, setHeld] = useState(false);
  if (!condition && held) setHeld(false);
  useEffect(() => {
    if (!condition) return;
    const timer = setTimeout(() => setHeld(true), ms);
    return () => clearTimeout(timer);
  }, [condition, ms]);
  return condition && held;
}

/** Status issues about the location. */
export function useLocationIssues(onLongPress: () => void): StatusIssue[] {
  const t = useT();
  const status = useAppStore((state) => state.locationPermissionStatus);
  const reason = useAppStore(whyNoLocation);
  const lockFailed = useAppStore((state) => state.locationLockFailed);
  const forceLockFailed = useAppStore((state) => state.devForceLocationLockFailed);
  const noSignal = useHeldFor(status === "granted" && lockFailed, LOCK_FAILURE_DELAY_MS);
  return [
    {
      key: "location",
      active: reason !== null,
      severity: "critical",
      message: locationProblem(reason, t),
      pillIcon: "location-crosshairs",
      onPress: HAS_APP_SETTINGS ? () => void openAppSettings() : undefined,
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
