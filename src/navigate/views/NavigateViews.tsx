/*
 * Puts the navigation screen together: the trail map at the back, the caller's content over it,
 * then the rail, the camera buttons and the view switch. The caller owns `view`; position and
 * camera hooks run in both views but get told which one is shown, because hooks can't be called
 * conditionally. Position and camera state flow into `TrailMap`, while `guidance.state` supplies
 * the direct mode and the joining point through store subscriptions. The matched trail position is
 * polled instead, and only while the map is shown.
 */
import { type ReactNode, useEffect, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useStore } from "zustand";
import { usePositionEachSecond } from "@/location/usePositionEachSecond";
import { cameraControlsOffset } from "@/map/controls/cameraControlsOffset";
import { MapCameraControls } from "@/map/controls/MapCameraControls";
import { useMapCamera } from "@/map/controls/useMapCamera";
import { onFollowTick } from "@/map/follow/clock";
import { useMapPosition } from "@/map/follow/useMapPosition";
import { MapRail } from "@/map/rail/MapRail";
import { GuidanceControls } from "@/navigate/controls/GuidanceControls";
import type { Guidance } from "@/navigate/guidance/guidance";
import { isCompassMissing } from "@/navigate/guidance/guidanceState";
import { useFollowedMember } from "@/navigate/member/FollowedMember";
import { isMemberTarget, type NavigationTarget } from "@/navigate/target/navigationTarget";
import type { GuidanceTrail } from "@/navigate/target/useGuidanceTrail";
import { useAppStore } from "@/store/appStore";
import { TrailMap } from "./TrailMap";
import { type NavigateView, VIEW_SWITCH_BOTTOM, ViewSwitch } from "./ViewSwitch";

interface Props {
  view: NavigateView;
  onViewChange: (view: NavigateView) => void;
  guidance: Guidance;
  target: NavigationTarget;
  /**
   * When null, the arrow view has no rail, and the map's connector runs to the pin.
   */
  guidanceTrail: GuidanceTrail | null;
  /**
   * Reaches only the guidance controls in the rail, as does `onReroute`, so both have no effect
   * without a `guidanceTrail`.
   */
  isRerouting: boolean;
  onReroute: () => void;
  headerHeight: number;
  /** Content of both views. */
  children: ReactNode;
}

/** Draws the map in the map view, and the controls at the side of both views. */
export function NavigateViews({
  view,
  onViewChange,
  guidance,
  target,
  guidanceTrail,
  isRerouting,
  onReroute,
  headerHeight,
  children,
}: Props) {
  const isMap = view === "map";
  const isArrowByCourse = useStore(guidance.state, ({ compass }) => isCompassMissing(compass));
  // Without a compass the arrow view needs frequent positions too; with one, only the map view
  // asks for them.
  usePositionEachSecond(isMap || isArrowByCourse);
  const { userLocation, userAccuracyM } = useMapPosition(isMap);
  const camera = useMapCamera(userLocation, isMap ? "follow" : "overview");
  // A null `guidanceTrail` leaves `trail` undefined, and `destination` and `route` null.
  const { trail, destination = null, route = null } = guidanceTrail ?? {};
  const isMember = isMemberTarget(target);
  const isLastKnown = useFollowedMember()?.isLastKnown ?? false;
  // Helps choose where the connector ends. Without a trail it is the pin. With a trail, direct
  // mode leads to the pin for a member and to `destination` for other targets; outside direct mode
  // the line goes to the joining point.
  const direct = useStore(guidance.state, (state) => state.direct);
  const joinAt = useStore(guidance.state, (state) => state.trail?.joinAt);

  // Also shows the pin's accuracy for targets that aren't members; for a member it is shown
  // regardless.
  const showsApproach = useAppStore((state) => state.devVisualizeApproach);
  const showsPointAccuracy = useAppStore((state) => state.devShowTrailPointRings);
  const trailMatch = useTrailMatch(guidance, isMap);

  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // Stays 0 until the rail reports its first layout, then holds its lower edge, `y` plus height.
  const [railBottom, setRailBottom] = useState(0);
  // The camera buttons and the view switch share this offset, so they move together. The arrow
  // view passes 0 for the rail, since it has no camera buttons to keep clear of it.
  const place = cameraControlsOffset({
    height,
    topInset: top,
    bottomInset: bottom,
    railBottom: isMap ? railBottom : 0,
    room: VIEW_SWITCH_BOTTOM,
  });
  return (
    <>
      {isMap && (
        <View style={StyleSheet.absoluteFill}>
          <TrailMap
            {...camera.view}
            headerHeight={headerHeight}
            userLocation={userLocation}
            userAccuracyM={userAccuracyM}
            trail={trail}
            pin={target}
            pinCategory={target.category}
            connectorTo={!trail || (direct && isMember) ? "pin" : direct ? destination : "join"}
            trailLine={route?.mode === "walking" ? "dotted" : "solid"}
            travelMode={route?.mode ?? null}
            pinAvatarUri={target.avatarUri}
            pinAvatarIcon={target.avatarIcon}
            pinAvatarDimmed={isLastKnown}
            endMarkerCategory={route ? target.category : undefined}
            joinAt={joinAt}
            trailMatch={trailMatch}
            routeDestination={destination}
            directMode={direct}
            approachViz={showsApproach}
            pinAccuracyM={showsApproach || isMember ? target.accuracy : null}
            showPointAccuracy={showsPointAccuracy}
          />
        </View>
      )}
      {children}
      {(isMap || guidanceTrail) && (
        <MapRail
          {...(isMap && {
            ...camera.rail,
            // The map turns with the user in follow mode, so no north button is needed.
            compass: { ...camera.rail.compass, hidden: camera.isFollowing },
          })}
          onLayout={({ nativeEvent: { layout } }) => setRailBottom(layout.y + layout.height)}
          guidance={
            guidanceTrail && (
              <GuidanceControls
                isToMember={isMember}
                {...{ guidance, guidanceTrail, isRerouting, onReroute }}
              />
            )
          }
        />
      )}
      {isMap && <MapCameraControls {...camera.controls} {...place} />}
      <ViewSwitch
        value={view}
        onChange={(next) => {
          // Choosing the same mode again centres the map on the user.
          camera.chooseMode(camera.mode);
          // The switch shows the new choice only once the caller passes it back as `view`.
          onViewChange(next);
        }}
        place={place}
      />
    </>
  );
}

/** The user's matched position on the trail, polled at the map's update rate. */
function useTrailMatch(guidance: Guidance, isMap: boolean) {
  // The function itself is passed, so React calls it once for the first value and not on later
  // renders.
  const [match, setMatch] = useState(guidance.trailMatch);
  // Leaving the map view ends the polling and keeps the last match, which is what the map shows on
  // return until the next tick.
  useEffect(
    () => (isMap ? onFollowTick(() => setMatch(guidance.trailMatch())) : undefined),
    [guidance, isMap],
  );
  return match;
}
