import { useMemo } from "react";
import type { LatLng } from "@/geo/types";
import { toLine } from "@/geo/trail/trailSmoothing";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { GeoJSONSource, Layer } from "@/platform/map";
import { useM3Colors } from "@/theme/ThemeContext";
import { dots } from "./dots";

interface Props {
  id: string;
  /** Dots are counted from the start of each: begin with the end that stays where it is. */
  lines: readonly (readonly LatLng[])[];
}

/** A way on foot, or over open ground. */
export function DottedLine({ id, lines }: Props) {
  const { primary } = useM3Colors();
  const backdrop = useBackdropColor();
  const data = useMemo(
    (): GeoJSON.MultiLineString => ({ type: "MultiLineString", coordinates: lines.map(toLine) }),
    [lines],
  );
  return (
    <GeoJSONSource id={id} data={data}>
      <Layer id={`${id}-dots`} beforeId={FIRST_LABEL_LAYER_ID} {...dots(primary, backdrop)} />
    </GeoJSONSource>
  );
}
