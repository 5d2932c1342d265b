import { useStore } from "zustand";
import { headingIssue } from "@/compass/compassIssues";
import { type TextKey, useT } from "@/i18n";
import { useElapsed } from "@/lib/useElapsed";
import type { Guidance } from "@/navigate/guidance/guidance";
import type { Reroute, RerouteStatus } from "@/navigate/useReroute";
import { useVisitUnits } from "@/navigate/useVisitUnits";
import type { CompassInterferenceState } from "@/sensors/useCompassInterference";
import { useAppStore } from "@/store/appStore";
import type { StatusIssue } from "@/ui/status/StatusIssue";
import { FLICKER_SETTLE_MS } from "@/ui/status/useCollapsibleStatus";
import { useAppActive } from "@/ui/useAppActive";

function rerouteText(reroute: RerouteStatus): TextKey {
  if (reroute.status !== "failed") return "navigate.rerouting";
  if (reroute.kind === "noRoute") return "navigate.rerouteNoRoute";
  return reroute.kind === "noFix" ? "navigate.rerouteNoFix" : "navigate.rerouteFailed";
}

/** A phone mostly finds satellites in this time. Until then, its position is rough at each look. */
const SEARCH_MS = 10_000;

/** Whether the app has been in front for long enough to find an accurate position. */
export function useHasSearched(): boolean {
  return useElapsed(SEARCH_MS, useAppActive());
}

/** The status issues, in the order of their banners. */
export function useNavigateIssues(
  guidance: Guidance,
  { route, status: reroute }: Pick<Reroute, "route" | "status">,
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
  const hasSearched = useHasSearched();
  const offTrailM = useStore(state, ({ trail }) => trail?.offTrailM ?? null);
  // Banners would collapse unread behind the notice about magnets.
  const isNoticeOpen = useAppStore((store) => !store.hasSeenMagnetNotice);
  if (isNoticeOpen) return [];
  return [
    {
      key: "weakGps",
      active: hasPoorGps && hasSearched,
      severity: "warning",
      message: t("navigate.weakGps"),
      pillIcon: "satellite-dish",
      settleMs: FLICKER_SETTLE_MS,
    },
    headingIssue(interference, t, openCalibration),
    {
      key: "offTrail",
      active: offTrailM !== null,
      severity: "warning",
      message: `${t(route ? "navigate.offRoute" : "navigate.offTrail")} · ${units.distance(offTrailM ?? 0)}`,
      pillIcon: "route",
      isMeasured: true,
      settleMs: FLICKER_SETTLE_MS,
    },
    {
      key: "reroute",
      active: reroute.status !== "idle",
      severity: reroute.status === "failed" ? "warning" : "info",
      message: t(rerouteText(reroute)),
      pillIcon: "arrows-rotate",
      // The higher level shows a failure again if the banner was collapsed.
      level: reroute.status === "failed" ? 1 : 0,
    },
  ];
}
