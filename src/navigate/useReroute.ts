import { useEffect, useRef, useState } from "react";
import { changeNavRoute, getNavRoute } from "@/directions/navRoute";
import {
  directionsErrorKind,
  type DirectionsErrorKind,
} from "@/directions/service/DirectionsError";
import { fetchRoute } from "@/directions/service/fetchRoute";
import { reroute } from "@/directions/service/reroute";
import { useT } from "@/i18n";
import type { NavigateParams, NavigationTarget } from "@/navigate/target/navigationTarget";
import { announce } from "@/platform/screenReader";
import { shownLocation } from "@/location/shownLocation";
import { hapticTrailFollowEngaged } from "@/theme/haptics";

export type RerouteStatus =
  | { status: "idle" | "loading" }
  | { status: "failed"; kind: DirectionsErrorKind | "noFix" };

const IDLE: RerouteStatus = { status: "idle" };
const FAILURE_SHOWN_MS = 5000;

export type Reroute = ReturnType<typeof useReroute>;

/** The directions route to the target, which the user can replace by one from their position. */
export function useReroute(target: NavigationTarget, routeId: NavigateParams["routeId"]) {
  const t = useT();
  const [route, setRoute] = useState(() => getNavRoute(routeId, target.id));
  const [status, setStatus] = useState(IDLE);
  const request = useRef<AbortController | null>(null);
  useEffect(() => () => request.current?.abort(), []);
  useEffect(() => {
    if (status.status !== "failed") return;
    const timer = setTimeout(() => setStatus(IDLE), FAILURE_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [status]);

  async function requestReroute(): Promise<void> {
    if (!route || request.current) return;
    const fix = shownLocation();
    if (!fix) return setStatus({ status: "failed", kind: "noFix" });
    const attempt = new AbortController();
    request.current = attempt;
    setStatus({ status: "loading" });
    announce(t("navigate.rerouting"));
    try {
      const next = await reroute(fetchRoute, route.mode, fix, target, attempt.signal);
      if (attempt.signal.aborted) return;
      setRoute(next);
      if (typeof routeId === "string") changeNavRoute(routeId, target.id, next);
      setStatus(IDLE);
      hapticTrailFollowEngaged();
      announce(t("navigate.rerouted"));
    } catch (error) {
      if (attempt.signal.aborted) return;
      setStatus({ status: "failed", kind: directionsErrorKind(error) });
    }
    request.current = null;
  }

  return { route, status, requestReroute };
}
