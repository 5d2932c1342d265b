import { useEffect, useRef, useState } from "react";
import { getNavRoute } from "@/directions/navRoute";
import {
  directionsErrorKind,
  type DirectionsErrorKind,
} from "@/directions/service/DirectionsError";
import { fetchRoute } from "@/directions/service/fetchRoute";
import { reroute } from "@/directions/service/reroute";
import { useT } from "@/i18n";
import type { NavigateParams, NavigationTarget } from "@/navigate/target/navigationTarget";
import { announce } from "@/platform/screenReader";
import { useAppStore } from "@/store/appStore";
import { hapticTrailFollowEngaged } from "@/theme/haptics";

export type RerouteStatus =
  | { status: "idle" | "loading" }
  | { status: "failed"; kind: DirectionsErrorKind | "noFix" };

const IDLE: RerouteStatus = { status: "idle" };
const FAILURE_SHOWN_MS = 5000;

export type Reroute = ReturnType<typeof useReroute>;

/** The route that was chosen for the target, until there is a better one from where the user is. */
export function useReroute(target: NavigationTarget, routeId: NavigateParams["routeId"]) {
  const t = useT();
  const [route, setRoute] = useState(() => getNavRoute(routeId, target.id));
  const [status, setStatus] = useState(IDLE);
  const running = useRef<AbortController | null>(null);
  useEffect(() => () => running.current?.abort(), []);
  useEffect(() => {
    if (status.status !== "failed") return;
    const timer = setTimeout(() => setStatus(IDLE), FAILURE_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [status]);

  async function request(hasLocation: boolean): Promise<void> {
    if (!route || running.current) return;
    const fix = useAppStore.getState().sharedUserLocation;
    if (!fix || !hasLocation) return setStatus({ status: "failed", kind: "noFix" });
    const attempt = new AbortController();
    running.current = attempt;
    setStatus({ status: "loading" });
    announce(t("navigate.rerouting"));
    try {
      const next = await reroute(fetchRoute, route.mode, fix, target, attempt.signal);
      if (attempt.signal.aborted) return;
      setRoute(next);
      setStatus(IDLE);
      hapticTrailFollowEngaged();
      announce(t("navigate.rerouted"));
    } catch (error) {
      if (attempt.signal.aborted) return;
      setStatus({ status: "failed", kind: directionsErrorKind(error) });
    }
    running.current = null;
  }

  return { route, status, request };
}
