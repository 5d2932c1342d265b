/*
 * Turns places into one GeoJSON source, drawn by up to three layers: a circle, an icon over it
 * and, from zoom 14, the name. Each feature carries its index in `pins`, by which a press on the
 * map finds its way back to the place. With `plain` colours the circles get a border instead of an
 * icon, and no images are loaded. While `shown` is false the source and its layers stay mounted,
 * but invisible and without a press handler.
 */
import { useMemo } from "react";
import type { LatLng } from "@/geo/types";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { GeoJSONSource, Images, Layer } from "@/platform/map";
import type { LayerProps, MapEvent, MapFeaturesPress } from "@/platform/map/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { nearestTo } from "./nearestTo";
import { PIN_IMAGES, pinImageOf } from "./pinImages";

interface NamedPlace extends LatLng {
  name: string;
  category?: string;
}

interface Props<Place> {
  pins: readonly Place[];
  shown: boolean;
  /** Colours of dots without icons, which thousands of places need to be drawn quickly. */
  plain?: { fill: string; border: string };
  onPress?: ((pin: Place) => void) | undefined;
}

/** Draws places by map layers, for more of them than there can be markers. */
export function PinDots<Place extends NamedPlace>({ pins, shown, plain, onPress }: Props<Place>) {
  const { primary, onSurface } = useM3Colors();
  const surface = useBackdropColor();
  // Callers should keep the array's identity stable: a new one rebuilds all features, even with
  // the same places in it.
  const data = useMemo(() => toFeatures(pins), [pins]);
  const visibility = shown ? "visible" : "none";
  /** The plain dots, or what fills the icons, which are cut out of theirs. */
  const backgrounds: LayerProps = useMemo(
    () => ({
      id: "pm-pin-backgrounds",
      type: "circle",
      layout: { visibility },
      paint: {
        "circle-radius": ["interpolate", ["linear"], ["zoom"], 6, 8, 14, 11],
        "circle-color": plain?.fill ?? surface,
        ...(plain && { "circle-stroke-color": plain.border, "circle-stroke-width": 1.5 }),
      },
    }),
    [visibility, plain, surface],
  );
  // The icon grows over the same zooms as the circle, so that the circle keeps filling its
  // cut-out: at zoom 10, halfway, the scale is 0.535 and the radius 9.5 px. Without the overlap
  // settings the map would drop icons that collide and leave bare circles.
  const dots: LayerProps = useMemo(
    () => ({
      id: "pm-pin-dots",
      type: "symbol",
      layout: {
        visibility,
        "icon-image": ["get", "image"],
        "icon-size": ["interpolate", ["linear"], ["zoom"], 6, 0.45, 14, 0.62],
        "icon-allow-overlap": true,
        "icon-ignore-placement": true,
      },
      // The halo also separates dots that overlap.
      paint: { "icon-color": primary, "icon-halo-color": surface, "icon-halo-width": 1.5 },
    }),
    [visibility, primary, surface],
  );
  // The offset is in ems: 1.1 × 11 = 12.1 px below the centre, just past the circle's radius of 11
  // px at these zooms. Names that collide are left out, as overlap isn't allowed here.
  const names: LayerProps = useMemo(
    () => ({
      id: "pm-pin-names",
      type: "symbol",
      // Further out, placing thousands of names would slow each frame, and few would fit.
      minzoom: 14,
      layout: {
        visibility,
        "text-field": ["get", "name"],
        "text-font": ["Google Sans Flex Regular"],
        "text-size": 11,
        "text-anchor": "top",
        "text-offset": [0, 1.1],
        "text-max-width": 12,
      },
      paint: { "text-color": onSurface, "text-halo-color": surface, "text-halo-width": 1.5 },
    }),
    [visibility, onSurface, surface],
  );

  // One press can hit several places, and several layers of the same place; the set reduces these
  // to distinct indexes. They are positions in `pins`, so the features must have been built from
  // the same array.
  function press({ nativeEvent: { features, lngLat } }: MapEvent<MapFeaturesPress>) {
    const indexes = new Set(features.map(({ properties }) => properties?.["index"]));
    const pressed = pins.filter((_, index) => indexes.has(index));
    const nearest = nearestTo(lngLat, pressed);
    if (nearest) onPress?.(nearest);
  }
  return (
    <>
      {shown && !plain && <Images images={PIN_IMAGES} />}
      <GeoJSONSource id="pm-pin-dots" data={data} onPress={onPress && shown ? press : undefined}>
        <Layer {...backgrounds} />
        {!plain && <Layer {...dots} />}
        <Layer {...names} />
      </GeoJSONSource>
    </>
  );
}

/**
 * GeoJSON wants the longitude first. `image` has to be a key of `PIN_IMAGES` for the icon to
 * appear.
 */
function toFeatures(pins: readonly NamedPlace[]): GeoJSON.FeatureCollection {
  return {
    type: "FeatureCollection",
    features: pins.map(({ name, category, latitude, longitude }, index) => ({
      type: "Feature",
      properties: { index, name, image: pinImageOf(category) },
      geometry: { type: "Point", coordinates: [longitude, latitude] },
    })),
  };
}
