/*
 * Puts a computed reveal on the map as sources and layers: the country's area and border, then the
 * line or lines to the target and the dashed line of the guess. A country's edge lines replace the
 * single line to the target, so the two are never drawn together. Lines go through one helper,
 * which splits them into pieces the map can show and lays a wider casing under them.
 */
import { useMemo } from "react";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { ROUND_LINE } from "@/map/style/expressions";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { GeoJSONSource, Layer } from "@/platform/map";
import type { LayerProps, LngLat } from "@/platform/map/types";
import { lineFeature, piecesOnMap, type revealOf } from "./paths";
import { useRevealColors } from "./useRevealColors";

/** Dash pattern, in multiples of the line width. */
const DASHES = [1.5, 2.5];
/**
 * Areas and borders share one source; this property tells the two layers which feature is theirs.
 */
const IS_BORDER: LayerProps["filter"] = ["has", "isBorder"];
/** For the fill layer, which would fill the border lines as well. */
const IS_AREA: LayerProps["filter"] = ["!", ["has", "isBorder"]];

type Reveal = ReturnType<typeof revealOf>;

/** The aimed line and the line to the target. */
export function RevealLines({ truePath, guessPath, outlines, borders, edgeLines }: Reveal) {
  const { guess, target } = useRevealColors();
  // Each outline becomes a polygon of its own, with no holes. The borders are separate lines
  // because they can leave out a side that the outline needs, such as the seam of a country cut at
  // the date line.
  const country = useMemo(
    (): GeoJSON.FeatureCollection => ({
      type: "FeatureCollection",
      features: [
        {
          type: "Feature",
          properties: {},
          geometry: { type: "MultiPolygon", coordinates: outlines.map((outline) => [outline]) },
        },
        {
          type: "Feature",
          properties: { isBorder: true },
          geometry: { type: "MultiLineString", coordinates: borders },
        },
      ],
    }),
    [outlines, borders],
  );
  return (
    <>
      {outlines.length > 0 && (
        <GeoJSONSource id="pm-guess-country" data={country}>
          <Layer
            id="pm-guess-country-fill"
            type="fill"
            filter={IS_AREA}
            beforeId={FIRST_LABEL_LAYER_ID}
            paint={{ "fill-color": target, "fill-opacity": 0.18 }}
          />
          <Layer
            id="pm-guess-country-line"
            type="line"
            filter={IS_BORDER}
            beforeId={FIRST_LABEL_LAYER_ID}
            paint={{ "line-color": target, "line-width": 1.5, "line-opacity": 0.55 }}
          />
        </GeoJSONSource>
      )}
      {edgeLines.length > 0 && (
        <Line
          id="pm-guess-edges"
          lines={edgeLines}
          paint={{ "line-color": target, "line-width": 3, "line-opacity": 0.85 }}
        />
      )}
      <Line
        id="pm-guess-ray"
        lines={[guessPath]}
        paint={{ "line-color": guess, "line-width": 3, "line-dasharray": DASHES }}
      />
      {edgeLines.length === 0 && (
        <Line
          id="pm-guess-actual"
          lines={[truePath]}
          paint={{ "line-color": target, "line-width": 4 }}
        />
      )}
    </>
  );
}

/**
 * The width must be a plain number, not an expression, since the casing's width is calculated from
 * it.
 */
interface LineProps {
  id: string;
  lines: LngLat[][];
  paint: Extract<LayerProps, { type: "line" }>["paint"] & { "line-width": number };
}

function Line({ id, lines, paint }: LineProps) {
  const backdrop = useBackdropColor();
  // One line can give several features, for example a great circle that is split at the pole.
  const data = useMemo(
    (): GeoJSON.FeatureCollection => ({
      type: "FeatureCollection",
      features: lines.flatMap(piecesOnMap).map(lineFeature),
    }),
    [lines],
  );
  // The casing is added first and so lies below. It is 3 wider than the line, which leaves 1.5 on
  // each side: a line of 4 gets a casing of 7.
  return (
    <GeoJSONSource id={id} data={data}>
      <Layer
        id={`${id}-casing`}
        type="line"
        layout={ROUND_LINE}
        paint={{
          "line-color": backdrop,
          "line-width": paint["line-width"] + 3,
          "line-opacity": 0.6,
        }}
      />
      <Layer id={`${id}-line`} type="line" layout={ROUND_LINE} paint={paint} />
    </GeoJSONSource>
  );
}
