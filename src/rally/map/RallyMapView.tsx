import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import type { TrailMapViewProps } from "@/map/trailMapView/types";
import type { RallyMapMember } from "./rallyMapMembers";
import { RallyMemberMarkers } from "./RallyMemberMarkers";

interface Props extends Pick<
  TrailMapViewProps,
  | "userLocation"
  | "userAccuracyM"
  | "width"
  | "height"
  | "borderRadius"
  | "bearingShared"
  | "framePadding"
  | "onContentVisibilityChange"
  | "onCenterChange"
  | "ref"
> {
  members: readonly RallyMapMember[];
  /** Whether the members are known. The map frames everyone as soon as they are. */
  rosterLoaded: boolean;
}

/** Map of the user and the other rally members. */
export function RallyMapView({ members, rosterLoaded, ...map }: Props) {
  return (
    <TrailMapView
      {...map}
      headingIndicator
      frameGroup
      frameUser
      frameContent={rosterLoaded ? members : undefined}
      reframeKey={rosterLoaded}
    >
      <RallyMemberMarkers members={members} />
    </TrailMapView>
  );
}
