/*
 * Draws a route as a cased solid line or as dots, and joins its ends to the user and the pin.
 * RouteLine derives the connectors and hands them, like a dotted route, to DottedLine; a solid
 * route goes to SolidRoute. Both styles use the source id "pm-route", and one of them is rendered
 * at a time.
 */
import { useMemo } from "react";
import { distanceBetween } from "@/geo/geodesy";
import { toLine } from "@/geo/trail/trailSmoothing";
import type { LatLng } from "@/geo/types";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { ROUND_LINE } from "@/map/style/expressions";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { GeoJSONSource, Layer } from "@/platform/map";
import { useM3Colors } from "@/theme/ThemeContext";
import { DottedLine } from "./DottedLine";

/** A route of the directions service. */
export interface MapRouteOverlay {
  /** In travel order. */
  points: readonly LatLng[];
  style: "solid" | "dotted";
}

/** Shorter connectors between the route and the user or the pin are left out. */
const CONNECTOR_MIN_M = 15;

interface Props {
  route: MapRouteOverlay;
  /**
   * Null leaves out the connector at this end.
   */
  user: LatLng | null;
  pin: LatLng | null;
}

/** A route, with dotted connectors from the user to its start and from its end to the pin. */
export function RouteLine({ route: { points, style }, user, pin }: Props) {
  const connectors = useMemo(() => routeConnectors(points, user, pin), [points, user, pin]);
  // DottedLine rebuilds its data when the array's identity changes, so the wrapper is memoized
  // too.
  const lines = useMemo(() => [points], [points]);
  // A line needs two points. The return has to stay below the hooks, which must run on every
  // render.
  if (points.length < 2) return null;
  return (
    <>
      {connectors.length > 0 && <DottedLine id="pm-route-connector" lines={connectors} />}
      {style === "dotted" ? (
        <DottedLine key="dotted" id="pm-route" lines={lines} />
      ) : (
        <SolidRoute key="solid" points={points} />
      )}
    </>
  );
}

export function routeConnectors(
  points: readonly LatLng[],
  user: LatLng | null,
  pin: LatLng | null,
): LatLng[][] {
  const ends = [
    [points[0], user],
    [points.at(-1), pin],
  ] as const;
  // The route's end comes before the place because dots are laid out from the first point: they
  // stay put while the user moves. A missing place or an empty route gives no connector; exactly
  // 15 m still gives one.
  return ends.flatMap(([end, place]) =>
    end && place && distanceBetween(end, place) >= CONNECTOR_MIN_M ? [[end, place]] : [],
  );
}

function SolidRoute({ points }: Pick<MapRouteOverlay, "points">) {
  const { primary } = useM3Colors();
  const backdrop = useBackdropColor();
  const data = useMemo(
    (): GeoJSON.LineString => ({ type: "LineString", coordinates: toLine(points) }),
    [points],
  );
  // Both layers go directly below the labels, and the later one lies above the earlier. A width of
  // 5 over 8 leaves 1.5 of casing on each side.
  return (
    <GeoJSONSource id="pm-route" data={data}>
      <Layer
        id="pm-route-casing"
        type="line"
        beforeId={FIRST_LABEL_LAYER_ID}
        layout={ROUND_LINE}
        paint={{ "line-color": backdrop, "line-width": 8 }}
      />
      <Layer
        id="pm-route-line-solid"
        type="line"
        beforeId={FIRST_LABEL_LAYER_ID}
        layout={ROUND_LINE}
        paint={{ "line-color": primary, "line-width": 5 }}
      />
    </GeoJSONSource>
  );
}
