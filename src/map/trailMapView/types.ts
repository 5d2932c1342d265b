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
}

export interface ContentProps {
  trail?: Trail | null | undefined;
  pin?: Partial<LatLng> | null | undefined;
  /** The user's last position. */
  userLocation?: LatLng | null | undefined;
  userAccuracyM?: number | null | undefined;
  /** For developers: both accuracies with their sizes, and that of each of the trail's points. */
  approachViz?: boolean;
  showPointAccuracy?: boolean;
  /** Shows the user as a cone towards where they look. */
  headingIndicator?: boolean;
  /** Shows the pin as the badge of its category. */
  pinCategory?: string | undefined;
  /** A rally member in place of a pin. */
  pinAvatarUri?: string | null | undefined;
  pinAvatarIcon?: string | null | undefined;
  /** Nobody knows whether they are still there. */
  pinAvatarDimmed?: boolean;
  pinAccuracyM?: number | null | undefined;
  showEndMarker?: boolean;
  /** Shows the trail's end as the badge of a category. */
  endMarkerCategory?: string | undefined;
  /** A trail that streets lead along on foot is dotted. */
  trailLine?: "solid" | "dotted";
  route?: MapRouteOverlay | null | undefined;
  /** Draws a dotted line from the user to there. */
  connectorTo?: ConnectorTarget | null;
  /** Where on the trail the user joins it. */
  joinAt?: TrailEnd | "middle";
  /** The end of the trail that the user walks to. */
  routeDestination?: TrailEnd | null;
  /** Where guidance has them on the trail, so that the map has them there too. */
  trailMatch?: TrailMatch | null | undefined;
  /** Straight to that end, not along the trail. */
  directMode?: boolean;
  travelMode?: TravelMode | null;
}

export interface CameraModeProps {
  cameraMode?: "overview" | "follow";
  /** While following, the way ahead is up. */
  followSticky?: boolean;
  /** The user has moved the map away from themselves. */
  followDetached?: boolean;
  onFollowDetach?: () => void;
  /** The overview holds the user's first known position too. */
  frameUser?: boolean;
  /** Keeps what is shown, the moving user among it, in view. */
  autoFrame?: boolean;
  autoFrameDetached?: boolean;
  onAutoFrameDetach?: () => void;
  framePadding?: EdgeInsets;
  /** More for the overview to hold. */
  frameContent?: readonly LatLng[];
  /** More for "fit all" and for the report of what is in view; the overview's while it has no other. */
  fitContent?: readonly LatLng[];
  /** Another value asks for a new overview. */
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
  /** It stands in a scrolling container. */
  inScrollView?: boolean;
  /** Nobody sees the map: it follows nothing and reads no sensor. */
  isAsleep?: boolean;
  onLongPress?: (place: LatLng) => void;
  /** Drawn above the view's own content and below the user. */
  children?: ReactNode;
}
