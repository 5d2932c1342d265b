import { useStore } from "zustand";
import { headingIssue, permissionIssue, sensorsIssue } from "@/compass/compassIssues";
import { useT } from "@/i18n";
import type { CompassInterferenceState } from "@/sensors/useCompassInterference";
import { useAppStore } from "@/store/appStore";
import type { StatusIssue } from "@/ui/status/StatusIssue";
import { FLICKER_SETTLE_MS } from "@/ui/status/useCollapsibleStatus";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useVisitUnits } from "@/navigate/useVisitUnits";

/** What weakens the guidance now, in the order in which it is told. */
export function useNavigateIssues(
  guidance: Guidance,
  interference: CompassInterferenceState,
  openCalibration: () => void,
): StatusIssue[] {
  const t = useT();
  const { state } = guidance;
  const units = useVisitUnits(guidance);
  const isPoorForced = useAppStore((store) => store.devForcePoorGps);
  const hasPoorGps = useStore(
    state,
    ({ hasLocation, gps }) => hasLocation && (gps.poorSignal || isPoorForced),
  );
  const compass = useStore(state, (now) => now.compass);
  const offTrailM = useStore(state, ({ trail }) => trail?.offTrailM ?? null);
  const isCompassForcedOff = useAppStore((store) => store.devForceCompassUnavailable);
  // Behind the notice they would fold themselves up unread.
  const isNoticeOpen = useAppStore((store) => !store.hasSeenMagnetNotice);
  if (isNoticeOpen) return [];
  return [
    {
      key: "weakGps",
      active: hasPoorGps,
      severity: "warning",
      message: t("navigate.weakGps"),
      pillIcon: "satellite-dish",
      settleMs: FLICKER_SETTLE_MS,
    },
    headingIssue(interference, t, openCalibration),
    permissionIssue(compass === "unasked", t),
    sensorsIssue(compass === "missing" || isCompassForcedOff, t),
    {
      key: "offTrail",
      active: offTrailM !== null,
      severity: "warning",
      message: `${t("navigate.offTrail")} · ${units.distance(offTrailM ?? 0)}`,
      pillIcon: "route",
      settleMs: FLICKER_SETTLE_MS,
    },
  ];
}
