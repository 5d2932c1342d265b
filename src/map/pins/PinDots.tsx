import { useMemo } from "react";
import { distanceBetween } from "@/geo/geodesy";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { GeoJSONSource, Layer } from "@/platform/map";
import type { LayerProps, MapEvent, MapFeaturesPress } from "@/platform/map/types";
import type { Pin } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";

interface Props {
  pins: readonly Pin[];
  shown: boolean;
  onPress?: ((pin: Pin) => void) | undefined;
}

/** Pins as layers of the map itself, with the names for which there is room. */
export function PinDots({ pins, shown, onPress }: Props) {
  const { primary, onSurface } = useM3Colors();
  const surface = useBackdropColor();
  const data = useMemo(() => toFeatures(pins), [pins]);
  const visibility = shown ? "visible" : "none";
  const dots: LayerProps = useMemo(
    () => ({
      id: "pm-pin-dots",
      type: "circle",
      layout: { visibility },
      paint: {
        "circle-radius": ["interpolate", ["linear"], ["zoom"], 6, 3.5, 14, 7],
        "circle-color": primary,
        "circle-stroke-color": surface,
        "circle-stroke-width": 1.5,
      },
    }),
    [visibility, primary, surface],
  );
  const names: LayerProps = useMemo(
    () => ({
      id: "pm-pin-names",
      type: "symbol",
      // Of thousands in view hardly one has room for its name, and all would be tried at every frame.
      minzoom: 14,
      layout: {
        visibility,
        "text-field": ["get", "name"],
        "text-font": ["Google Sans Flex Regular"],
        "text-size": 11,
        "text-anchor": "top",
        "text-offset": [0, 0.8],
        "text-max-width": 12,
      },
      paint: { "text-color": onSurface, "text-halo-color": surface, "text-halo-width": 1.5 },
    }),
    [visibility, onSurface, surface],
  );

  function press({ nativeEvent: { features, lngLat } }: MapEvent<MapFeaturesPress>) {
    const [longitude, latitude] = lngLat;
    const ids = new Set(features.map(({ properties }) => properties?.["id"]));
    const hit = pins.filter(({ id }) => ids.has(id));
    const awayM = (pin: Pin) => distanceBetween(pin, { latitude, longitude });
    const [nearest] = hit.sort((a, b) => awayM(a) - awayM(b));
    if (nearest) onPress?.(nearest);
  }
  return (
    <GeoJSONSource id="pm-pin-dots" data={data} onPress={onPress && shown ? press : undefined}>
      <Layer {...dots} />
      <Layer {...names} />
    </GeoJSONSource>
  );
}

function toFeatures(pins: readonly Pin[]): GeoJSON.FeatureCollection {
  return {
    type: "FeatureCollection",
    features: pins.map(({ id, name, latitude, longitude }) => ({
      type: "Feature",
      properties: { id, name },
      geometry: { type: "Point", coordinates: [longitude, latitude] },
    })),
  };
}
