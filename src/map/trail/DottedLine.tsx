import { useMemo } from "react";
import { toLine } from "@/geo/trail/trailSmoothing";
import type { LatLng } from "@/geo/types";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { GeoJSONSource, Layer } from "@/platform/map";
import { useM3Colors } from "@/theme/ThemeContext";
import { routeDotLayer } from "./routeDotLayer";

interface Props {
  id: string;
  /** The dots are placed from the start of each line: start with the end that doesn't move. */
  lines: readonly (readonly LatLng[])[];
}

/** Dotted line for routes on foot and for stretches without a route. */
export function DottedLine({ id, lines }: Props) {
  const { primary } = useM3Colors();
  const backdrop = useBackdropColor();
  const data = useMemo(
    (): GeoJSON.MultiLineString => ({ type: "MultiLineString", coordinates: lines.map(toLine) }),
    [lines],
  );
  return (
    <GeoJSONSource id={id} data={data}>
      <Layer {...routeDotLayer(`${id}-dots`, primary, { casing: backdrop })} />
    </GeoJSONSource>
  );
}
