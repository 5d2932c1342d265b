/*
 * Holds the directions route and replaces it by one from the user's position, on request or
 * automatically. Both ways go through `replaceRoute`, but only `requestReroute` reports progress
 * and failures in `status`. While `route` is still `chosen`, `useAutomaticReroute` may replace it;
 * a new route from an accurate position ends that.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useStore } from "zustand";
import { changeNavRoute, getNavRoute } from "@/directions/navRoute";
import {
  directionsErrorKind,
  type DirectionsErrorKind,
} from "@/directions/service/DirectionsError";
import { fetchRoute } from "@/directions/service/fetchRoute";
import { reroute } from "@/directions/service/reroute";
import { isRough } from "@/geo/accuracy";
import { useT } from "@/i18n";
import { accuracyNowM } from "@/location/positionAge";
import { shownLocation } from "@/location/shownLocation";
import type { Guidance } from "@/navigate/guidance/guidance";
import type { NavigateParams, NavigationTarget } from "@/navigate/target/navigationTarget";
import { announce } from "@/platform/screenReader";
import type { SharedUserLocation } from "@/store/types";
import { hapticTrailFollowEngaged } from "@/theme/haptics";

export type RerouteStatus =
  | { status: "idle" | "loading" }
  | { status: "failed"; kind: DirectionsErrorKind | "noFix" };

const IDLE: RerouteStatus = { status: "idle" };
const FAILURE_SHOWN_MS = 5000;
const RETRY_INTERVAL_MS = 30_000;

export type Reroute = ReturnType<typeof useReroute>;

/** The directions route to the target, which the user can replace by one from their position. */
export function useReroute(target: NavigationTarget, routeId: NavigateParams["routeId"]) {
  const t = useT();
  /** The last route that may start at a wrong position: from the directions sheet or a rough position. */
  const [chosen, setChosen] = useState(() => getNavRoute(routeId, target.id));
  const [route, setRoute] = useState(chosen);
  const [status, setStatus] = useState(IDLE);
  const request = useRef<AbortController | null>(null);
  useEffect(() => () => request.current?.abort(), []);
  // A new status clears the timer of the one before, so each failure stays for its full five
  // seconds.
  useEffect(() => {
    if (status.status !== "failed") return;
    const timer = setTimeout(() => setStatus(IDLE), FAILURE_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [status]);

  async function replaceRoute(from: SharedUserLocation, signal: AbortSignal): Promise<void> {
    const isFinal = !isRough(accuracyNowM(from));
    // The callers guarantee a route: `requestReroute` checks for it, and the automatic way needs
    // `isChosen`, which is falsy without one.
    const next = await reroute(fetchRoute, route!.mode, from, target, signal);
    // The signal may be aborted while the request is under way. A late result must then neither
    // change the stored route nor be announced.
    if (signal.aborted) return;
    setRoute(next);
    // After a rough start `chosen` moves along with `route`, so `isChosen` stays true and a better
    // position can replace the route again. Otherwise `chosen` keeps the old route and the two
    // differ.
    if (!isFinal) setChosen(next);
    if (typeof routeId === "string") changeNavRoute(routeId, target.id, next);
    hapticTrailFollowEngaged();
    announce(t("navigate.rerouted"));
  }

  async function requestReroute(): Promise<void> {
    // The ref changes at once, unlike `status`, so a second press before the next render is
    // ignored too.
    if (!route || request.current) return;
    const fix = shownLocation();
    if (!fix) return setStatus({ status: "failed", kind: "noFix" });
    const attempt = new AbortController();
    request.current = attempt;
    setStatus({ status: "loading" });
    announce(t("navigate.rerouting"));
    try {
      await replaceRoute(fix, attempt.signal);
      setStatus(IDLE);
    } catch (error) {
      // This signal is aborted by the unmount, after which there is no screen to show a failure.
      if (attempt.signal.aborted) return;
      setStatus({ status: "failed", kind: directionsErrorKind(error) });
    }
    request.current = null;
  }

  return { route, isChosen: route && route === chosen, status, replaceRoute, requestReroute };
}

/** Replaces a chosen route that starts far from the user, for instance at an old position. */
export function useAutomaticReroute({ state }: Guidance, { isChosen, replaceRoute }: Reroute) {
  const isElsewhere = useStore(state, ({ direct, trail }) => !direct && trail?.isElsewhere);
  // Sees the latest `replaceRoute` without being a dependency, so renders don't restart the
  // interval below.
  const replace = useEffectEvent((signal: AbortSignal) => {
    const fix = shownLocation();
    if (fix && !isRough(accuracyNowM(fix))) replaceRoute(fix, signal).catch(() => {});
  });
  // Tries at once and then every 30 seconds; a missing or rough position skips its turn. Success
  // makes `isChosen` false, and the cleanup stops the timer.
  useEffect(() => {
    if (!isChosen || !isElsewhere) return;
    const request = new AbortController();
    replace(request.signal);
    const timer = setInterval(() => replace(request.signal), RETRY_INTERVAL_MS);
    return () => {
      clearInterval(timer);
      request.abort();
    };
  }, [isChosen, isElsewhere]);
}
