import { useMemo } from "react";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { GeoJSONSource, Layer } from "@/platform/map";
import type { LayerProps, MapEvent, MapFeaturesPress } from "@/platform/map/types";
import { useM3Colors } from "@/theme/ThemeContext";

interface Named extends LatLng {
  name: string;
}

interface Props<Place> {
  pins: readonly Place[];
  shown: boolean;
  onPress?: ((pin: Place) => void) | undefined;
}

/** Places as layers of the map itself, with the names for which there is room. */
export function PinDots<Place extends Named>({ pins, shown, onPress }: Props<Place>) {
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
    const indexes = new Set(features.map(({ properties }) => properties?.["index"]));
    const hit = pins.filter((_, index) => indexes.has(index));
    const awayM = (pin: Place) => distanceBetween(pin, { latitude, longitude });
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

function toFeatures(pins: readonly Named[]): GeoJSON.FeatureCollection {
  return {
    type: "FeatureCollection",
    features: pins.map(({ name, latitude, longitude }, index) => ({
      type: "Feature",
      properties: { index, name },
      geometry: { type: "Point", coordinates: [longitude, latitude] },
    })),
  };
}
