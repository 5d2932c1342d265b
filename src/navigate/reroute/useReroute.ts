/*
 * Holds the route to a target and replaces it on request, or by itself when a followed member has
 * moved on. Both ways go through request, which lets one attempt run at a time and moves the
 * status from idle to loading, then back to idle or to a failure that clears itself.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { changeNavRoute, getNavRoute } from "@/directions/navRoute";
import {
  directionsErrorKind,
  type DirectionsErrorKind,
} from "@/directions/service/DirectionsError";
import { fetchRoute } from "@/directions/service/fetchRoute";
import { reroute } from "@/directions/service/reroute";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import type { NavigateParams, NavigationTarget } from "@/navigate/target/navigationTarget";
import { announce } from "@/platform/screenReader";
import { shownLocation } from "@/location/shownLocation";
import { hapticTrailFollowEngaged } from "@/theme/haptics";
import { hasMovedOn } from "./hasMovedOn";

export type RerouteStatus =
  | { status: "idle" | "loading" }
  | { status: "failed"; kind: DirectionsErrorKind | "noFix" };

const IDLE: RerouteStatus = { status: "idle" };
const FAILURE_SHOWN_MS = 5000;
/** Whoever walks on all the time gets no new route at every step. */
const FOLLOW_EVERY_MS = 60_000;

export type Reroute = ReturnType<typeof useReroute>;

/**
 * The route that was chosen for the target, until there is a better one from where the user is. One to
 * somebody who moves on is made anew by itself.
 */
export function useReroute(target: NavigationTarget, routeId: NavigateParams["routeId"]) {
  const t = useT();
  const [route, setRoute] = useState(() => getNavRoute(routeId, target.id));
  // Where the current route ends, as opposed to where the target is now; the distance between them
  // decides about a new route.
  const [routedTo, setRoutedTo] = useState<LatLng>(target);
  const [status, setStatus] = useState(IDLE);
  const askedAt = useRef(0);
  const running = useRef<AbortController | null>(null);
  // Aborts an open request on unmount; the checks of the signal below then keep its result from
  // being used.
  useEffect(() => () => running.current?.abort(), []);
  useEffect(() => {
    if (status.status !== "failed") return;
    const timer = setTimeout(() => setStatus(IDLE), FAILURE_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [status]);

  async function request(hasLocation: boolean): Promise<void> {
    // A ref and not the status, since it changes at once: a second call before the next render is
    // turned away too.
    if (!route || running.current) return;
    const fix = shownLocation();
    if (!fix || !hasLocation) return setStatus({ status: "failed", kind: "noFix" });
    const attempt = new AbortController();
    running.current = attempt;
    askedAt.current = Date.now();
    setStatus({ status: "loading" });
    announce(t("navigate.rerouting"));
    try {
      const next = await reroute(fetchRoute, route.mode, fix, target, attempt.signal);
      if (attempt.signal.aborted) return;
      setRoute(next);
      // Stores the new route under its id as well, so that getNavRoute doesn't bring back the old
      // one.
      if (typeof routeId === "string") changeNavRoute(routeId, target.id, next);
      setRoutedTo(target);
      setStatus(IDLE);
      hapticTrailFollowEngaged();
      announce(t("navigate.rerouted"));
    } catch (error) {
      if (attempt.signal.aborted) return;
      setStatus({ status: "failed", kind: directionsErrorKind(error) });
    }
    // Reached after success and failure alike; without it no further request could start.
    running.current = null;
  }

  const follow = useEffectEvent(() => void request(true));
  // A failure suspends following until its message is cleared, and the effect below then runs
  // again.
  const isFollowing = route !== null && target.member !== undefined && status.status === "idle";
  const { latitude, longitude } = target;
  useEffect(() => {
    const fix = shownLocation();
    if (!isFollowing || !fix || !hasMovedOn(routedTo, { latitude, longitude }, fix)) return;
    // Counts from the last request, so a member's new position restarts the timer without
    // postponing the request: 20 s after it, 40 s remain. The first request is due immediately,
    // and a clock that was set back can't stretch the wait beyond a minute.
    const waitMs = askedAt.current + FOLLOW_EVERY_MS - Date.now();
    const timer = setTimeout(follow, Math.min(Math.max(waitMs, 0), FOLLOW_EVERY_MS));
    return () => clearTimeout(timer);
  }, [isFollowing, routedTo, latitude, longitude]);

  return { route, status, request };
}
