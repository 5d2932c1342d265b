import type { LayerSpecification, StyleSpecification } from "@maplibre/maplibre-gl-style-spec";
import type { ReactElement, ReactNode, Ref } from "react";
import type { ImageSourcePropType } from "react-native";

/** MapLibre style document, version 8. */
export type MapStyleSpec = StyleSpecification;

export type LngLat = [longitude: number, latitude: number];
/** East is less than west, or above 180, if the box crosses the antimeridian. */
export type LngLatBounds = [west: number, south: number, east: number, north: number];

export interface EdgeInsets {
  top?: number;
  right?: number;
  bottom?: number;
  left?: number;
}

/** Event in the format of the phone's engine. */
export interface MapEvent<T> {
  nativeEvent: T;
}

export interface MapRegion {
  center: LngLat;
  zoom: number;
  /** Compass direction at the top of the map, clockwise from north. */
  bearing: number;
  pitch: number;
  bounds: LngLatBounds;
  /** True if the user moves the map, false if the app does. */
  userInteraction: boolean;
}

export interface MapPress {
  lngLat: LngLat;
  /** Position relative to the map's top left corner. */
  point: [x: number, y: number];
}

export interface MapFeaturesPress extends MapPress {
  features: GeoJSON.Feature[];
}

/** Map that fills its parent. Its children are the other components here, at any depth. */
export interface MapViewProps {
  mapStyle: MapStyleSpec;
  accessibilityLabel: string;
  /** Use "texture" inside a scrolling container. Android only. */
  androidView?: "surface" | "texture";
  /** Hides the map from TalkBack if the view around it describes it. Android only. */
  importantForAccessibility?: "no-hide-descendants";
  /** Disables rotating and tilting by touch. Browsers read it only when the map is created. */
  staysNorthUp?: boolean;
  /** Called for presses on the map, except on markers and on sources with a press handler. */
  onPress?: (event: MapEvent<MapPress>) => void;
  onLongPress?: (event: MapEvent<MapPress>) => void;
  onRegionIsChanging?: (event: MapEvent<MapRegion>) => void;
  onRegionDidChange?: (event: MapEvent<MapRegion>) => void;
  onDidFinishLoadingStyle?: () => void;
  onDidFailLoadingMap?: () => void;
  /** Reports whether the base map could be drawn. */
  onGroundChange?: (available: boolean) => void;
  children?: ReactNode;
}

/** Movement of the camera. Omitted properties keep their current values. */
export interface CameraStop {
  center?: LngLat;
  /** Area to fit into view, instead of a centre and a zoom. */
  bounds?: LngLatBounds;
  zoom?: number;
  bearing?: number;
  pitch?: number;
  padding?: EdgeInsets;
  /** In ms; without a duration the camera jumps. */
  duration?: number;
  easing?: "linear" | "ease";
}

export interface CameraHandle {
  setStop: (stop: CameraStop) => void;
}

export interface CameraProps {
  ref: Ref<CameraHandle>;
}

export interface GeoJSONSourceProps {
  id: string;
  /**
   * Compared by identity. If all features have ids, browsers update only the changed ones; phones
   * send all the data.
   */
  data: GeoJSON.GeoJSON;
  /**
   * Called for presses on its layers, within a finger's width; the map's `onPress` isn't called
   * then.
   */
  onPress?: (event: MapEvent<MapFeaturesPress>) => void;
  children?: ReactNode;
}

type WithoutSource<T> = T extends { source: string } ? Omit<T, "source"> : never;

/** Layer of the enclosing source, as in a MapLibre style. */
export type LayerProps = WithoutSource<LayerSpecification> & {
  /** Layer of the style to insert this one below; on top by default. */
  beforeId?: string | undefined;
};

export type MarkerAnchor = "center" | "top" | "bottom" | "left" | "right" | "bottom-left";

/** View anchored to a position on the map, which handles its own touches. */
export interface MarkerProps {
  id: string;
  lngLat: LngLat;
  anchor?: MarkerAnchor;
  /** Markers are stacked in the order they were added, unless `zIndex` raises one. */
  style?: { zIndex: number; pointerEvents?: "none" };
  /**
   * Does the same as a press on its children. Phones report presses only here, browsers only to the
   * children. Of markers that overlap, Android calls only the oldest one.
   */
  onPress?: ((finger: LngLat) => void) | undefined;
  children: ReactElement;
}

export interface ImagesProps {
  /** An image with `sdf` is a mask, coloured by its layer. */
  images: Record<string, { source: ImageSourcePropType; sdf?: boolean }>;
}
