import type { ReactNode, Ref } from "react";
import type { SharedValue } from "react-native-reanimated";
import type { TrailMatch } from "@/geo/trail/trailMatching";
import type { TrailEnd } from "@/geo/trail/trailProjection";
import type { LatLng, TravelMode } from "@/geo/types";
import type { ConnectorTarget } from "@/map/trail/connector";
import type { MapRouteOverlay } from "@/map/trail/RouteLine";
import type { EdgeInsets, LngLat } from "@/platform/map/types";
import type { Trail } from "@/store/types";

export interface ViewSize {
  width: number;
  height: number;
}

export interface MapCamera {
  center: LngLat;
  zoom: number;
  bearing: number;
  pitch: number;
}

export interface TrailMapHandle {
  faceNorth: () => void;
  fitAll: () => void;
  recenter: () => void;
  /** Ends following without moving the map; the overview then counts as moved by the user. */
  stay: () => void;
  /** Shows the overview as if the map had just opened. */
  restart: () => void;
  /** Whether the user has moved the overview. */
  isMoved: () => boolean;
}

export interface ContentProps {
  trail?: Trail | null | undefined;
  pin?: Partial<LatLng> | null | undefined;
  /** The user's last position. */
  userLocation?: LatLng | null | undefined;
  userAccuracyM?: number | null | undefined;
  /** Always draws the accuracy circles of user and pin, with labels; for developers. */
  approachViz?: boolean;
  /** Draws the accuracy circles of all trail points; for developers. */
  showPointAccuracy?: boolean;
  /** Shows the user's heading as a cone. */
  headingIndicator?: boolean;
  /** Shows the pin as the chip of this category. */
  pinCategory?: string | undefined;
  /** Photo and icon of a rally member, shown in place of the pin. */
  pinAvatarUri?: string | null | undefined;
  pinAvatarIcon?: string | null | undefined;
  /** Dims the member, whose position is only the last known one. */
  pinAvatarDimmed?: boolean;
  pinAccuracyM?: number | null | undefined;
  showEndMarker?: boolean;
  /** Shows the trail's end as the chip of this category. */
  endMarkerCategory?: string | undefined;
  /** Routes on foot are dotted. */
  trailLine?: "solid" | "dotted";
  route?: MapRouteOverlay | null | undefined;
  /** Target of a dotted line from the user. */
  connectorTo?: ConnectorTarget | null;
  /** Where on the trail the user joins it. */
  joinAt?: TrailEnd | "middle";
  /** The end of the trail that the user is heading for. */
  routeDestination?: TrailEnd | null;
  /** The user's position on the trail according to the guidance. */
  trailMatch?: TrailMatch | null | undefined;
  /** The user heads straight for that end instead of following the trail. */
  directMode?: boolean;
  travelMode?: TravelMode | null;
}

export interface CameraModeProps {
  cameraMode?: "overview" | "follow";
  /** Turns the map course-up while following. */
  followSticky?: boolean;
  /** The user has panned the map away while following. */
  followDetached?: boolean;
  onFollowDetach?: () => void;
  /** Includes the user's first known position in the overview. */
  frameUser?: boolean;
  /** Keeps the content and the moving user in view. */
  autoFrame?: boolean;
  autoFrameDetached?: boolean;
  onAutoFrameDetach?: () => void;
  framePadding?: EdgeInsets;
  /** Further points for the overview. */
  frameContent?: readonly LatLng[];
  /** The overview shows a group of people, who often stand close together. */
  frameGroup?: boolean;
  /** Further points for "fit all" and the visibility report; framed while there is no other content. */
  fitContent?: readonly LatLng[];
  /** A change frames the overview anew. */
  reframeKey?: unknown;
  onContentVisibilityChange?: (allVisible: boolean) => void;
  /** `settled` once the map has come to rest. */
  onCenterChange?: (center: LngLat, settled: boolean) => void;
  bearingShared?: SharedValue<number>;
  cameraShared?: SharedValue<MapCamera | null>;
  ref?: Ref<TrailMapHandle>;
}

export interface TrailMapViewProps extends ContentProps, CameraModeProps, ViewSize {
  borderRadius?: number;
  /** Whether the map is inside a scrolling container. */
  inScrollView?: boolean;
  /** Stops following and reading sensors while the map is not visible. */
  isAsleep?: boolean;
  onLongPress?: (place: LatLng) => void;
  /** Further map content, drawn below the user. */
  children?: ReactNode;
}
