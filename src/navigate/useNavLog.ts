/*
 * Writes `nav` lines to the GPS log: the route on mount and after each change, a failed reroute,
 * and the end of the screen.
 */
import { useEffect, useState } from "react";
import { rounded } from "@/location/gpsLog/lines";
import { logGpsLine } from "@/location/gpsLog/writer";
import type { Reroute } from "./useReroute";

/** Writes the followed route and failed reroutes to the GPS log. */
export function useNavLog({ route, status }: Pick<Reroute, "route" | "status">): void {
  const [first] = useState(route);
  useEffect(() => {
    logGpsLine({
      type: "nav",
      rt: Date.now(),
      mode: route?.mode ?? "none",
      ...(route && {
        route: route.points.map((at) => [rounded(at.latitude, 6), rounded(at.longitude, 6)]),
      }),
      ...(route !== first && { why: "rerouted" }),
    });
  }, [route, first]);
  // A plain text, so a new status object of the same kind logs nothing. Loading resets it to null,
  // and the next failure is logged again.
  const failure = status.status === "failed" && status.kind !== "noFix" ? status.kind : null;
  useEffect(() => {
    if (!failure || !route) return;
    const { mode } = route;
    const why = `reroute failed: ${failure}`;
    logGpsLine({ type: "nav", rt: Date.now(), mode, why });
  }, [failure, route]);
  // The empty dependency list ties this line to the unmount instead of to each new route.
  useEffect(() => () => logGpsLine({ type: "nav", rt: Date.now(), mode: "ended" }), []);
}
