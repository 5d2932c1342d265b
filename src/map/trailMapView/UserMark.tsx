/*
 * Draws the user as an arrow in follow mode, otherwise as a puck with a heading or as a plain dot.
 * The position comes from `useMapUser` and passes through `useGlide`, while heading and pitch stay
 * shared values that reach the pucks without a render.
 */
import { type SharedValue, useDerivedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import { useGlide } from "@/map/follow/useGlide";
import { ABOVE_PINS } from "@/map/markers/abovePins";
import { FollowArrowPuck } from "@/map/markers/FollowArrowPuck";
import { HeadingPuck } from "@/map/markers/HeadingPuck";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { GeoJSONSource, Layer, Marker } from "@/platform/map";
import { useM3Colors } from "@/theme/ThemeContext";
import { lngLat } from "./TrailMarks";
import type { MapUser } from "./useMapUser";

interface Props {
  user: MapUser;
  headingIndicator: boolean;
  bearing: SharedValue<number>;
  pitch: SharedValue<number>;
}

/** The user's marker; `FollowedArrow` replaces it while the camera follows. */
export function UserMark({ user, headingIndicator, bearing, pitch }: Props) {
  const { isFollowMode, follow, displayHeading } = user;
  const point = useGlide(follow ? null : user.point);
  // Turns the compass heading into a direction on the screen: heading 90 on a map turned to 30
  // gives 60. The result isn't wrapped, so 10 on a map at 350 gives -340, which is the same
  // direction as 20.
  const puckHeading = useDerivedValue(() => displayHeading.get() - bearing.get());
  if (!point) return null;
  // Follow mode goes on when the user has panned the map away and `follow` is null. It is tested
  // first, so the arrow takes precedence over the heading puck.
  if (isFollowMode) {
    return (
      <Marker id="pm-user-arrow" lngLat={lngLat(point)} style={ABOVE_PINS}>
        <FollowArrowPuck heading={puckHeading} pitch={pitch} />
      </Marker>
    );
  }
  if (headingIndicator) {
    return (
      <Marker id="pm-user-heading" lngLat={lngLat(point)} style={ABOVE_PINS}>
        <HeadingPuck heading={puckHeading} />
      </Marker>
    );
  }
  return <UserDot point={point} />;
}

function UserDot({ point }: { point: LatLng }) {
  const { primary } = useM3Colors();
  const backdrop = useBackdropColor();
  return (
    <GeoJSONSource id="pm-user" data={{ type: "Point", coordinates: lngLat(point) }}>
      <Layer
        id="pm-user-dot"
        type="circle"
        paint={{
          "circle-radius": 6,
          "circle-color": primary,
          "circle-stroke-width": 2,
          "circle-stroke-color": backdrop,
        }}
      />
    </GeoJSONSource>
  );
}
