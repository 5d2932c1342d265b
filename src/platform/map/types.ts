import type { LayerSpecification, StyleSpecification } from "@maplibre/maplibre-gl-style-spec";
import type { ComponentType, ReactElement, ReactNode, Ref } from "react";
import type { ImageSourcePropType } from "react-native";

/** A style document of the published map style specification, version 8. */
export type MapStyleSpec = StyleSpecification;

export type LngLat = [longitude: number, latitude: number];
/** East is below west, or above 180, where the box lies across the date line. */
export type LngLatBounds = [west: number, south: number, east: number, north: number];

export interface EdgeInsets {
  top?: number;
  right?: number;
  bottom?: number;
  left?: number;
}

/** Events come as the phone's engine hands them out. */
export interface MapEvent<T> {
  nativeEvent: T;
}

export interface MapRegion {
  center: LngLat;
  zoom: number;
  /** Clockwise from north, of what is at the top of the map. */
  bearing: number;
  pitch: number;
  bounds: LngLatBounds;
  /** A touch moves the map, not its camera. */
  userInteraction: boolean;
}

export interface MapPress {
  lngLat: LngLat;
  /** From the map's top left corner. */
  point: [x: number, y: number];
}

export interface MapFeaturesPress extends MapPress {
  features: GeoJSON.Feature[];
}

/** Fills its parent. Its children are the other components here, in any depth. */
export interface MapViewProps {
  mapStyle: MapStyleSpec;
  /** Within a scrolling container the phone draws the map as "texture". */
  androidView?: "surface" | "texture";
  /** No touch turns or tilts it. Read when the map comes up. */
  staysNorthUp?: boolean;
  /** Nowhere on a marker, nor on a source that takes presses. */
  onPress?: (event: MapEvent<MapPress>) => void;
  onLongPress?: (event: MapEvent<MapPress>) => void;
  onRegionIsChanging?: (event: MapEvent<MapRegion>) => void;
  onRegionDidChange?: (event: MapEvent<MapRegion>) => void;
  onDidFinishLoadingStyle?: () => void;
  onDidFailLoadingMap?: () => void;
  /** Whether the ground could be drawn when the map last came to rest. */
  onGroundChange?: (available: boolean) => void;
  children?: ReactNode;
}

export interface CameraView {
  center?: LngLat;
  /** In place of a centre and a zoom. */
  bounds?: LngLatBounds;
  zoom?: number;
  bearing?: number;
  pitch?: number;
  padding?: EdgeInsets;
}

export interface CameraStop extends CameraView {
  /** In ms; without one the camera is there at once. */
  duration?: number;
  easing?: "linear" | "ease";
}

export interface CameraHandle {
  setStop: (stop: CameraStop) => void;
}

/**
 * Moves the map whenever one of its properties becomes another value or another object; what it
 * leaves out stays as it is.
 */
export interface CameraProps extends CameraStop {
  initialViewState?: CameraView;
  ref?: Ref<CameraHandle>;
}

export interface GeoJSONSourceProps {
  id: string;
  /**
   * Compared by identity. Of a collection whose features have ids a browser's map is sent the changed
   * ones; a phone's is sent the whole.
   */
  data: GeoJSON.GeoJSON;
  /** A press on one of its layers, with a finger's width around it; the map then hears of none. */
  onPress?: (event: MapEvent<MapFeaturesPress>) => void;
  children?: ReactNode;
}

type WithoutSource<T> = T extends { source: string } ? Omit<T, "source"> : never;

/** A layer of the source around it, as the style specification describes it. */
export type LayerProps = WithoutSource<LayerSpecification> & {
  /** The layer of the style that it lies below; without one it lies on top. */
  beforeId?: string;
};

export type MarkerAnchor = "center" | "top" | "bottom" | "left" | "right" | "bottom-left";

/** A view that stands on a place of the map and takes its own touches. */
export interface MarkerProps {
  id: string;
  lngLat: LngLat;
  anchor?: MarkerAnchor;
  /** Markers lie in the order in which they came, unless one is raised above the others. */
  style?: { zIndex: number; pointerEvents: "none" };
  /**
   * The same as a press on what it draws. A phone's engine takes every press for itself and tells of it
   * here alone; a browser leaves it to the children.
   */
  onPress?: (() => void) | undefined;
  children: ReactElement;
}

export interface ImagesProps {
  /** A mask ("sdf") takes the colour that a layer gives it. */
  images: Record<string, { source: ImageSourcePropType; sdf?: boolean }>;
}

export interface MapComponents {
  MapView: ComponentType<MapViewProps>;
  Camera: ComponentType<CameraProps>;
  GeoJSONSource: ComponentType<GeoJSONSourceProps>;
  Layer: ComponentType<LayerProps>;
  Marker: ComponentType<MarkerProps>;
  Images: ComponentType<ImagesProps>;
}
