/*
 * Puts the map tab together: the map with pins, rally members and a trail being drawn, and around
 * it the rail, camera controls, weather, place picker and pin actions. `useMapCamera` holds the
 * camera state that the map, rail and controls share. The map reports its centre and camera back
 * through a ref and a shared value, which the picker reads. Focus decides whether the map is
 * asleep, and an active picker turns off presses on the map and hides controls that would get in
 * its way.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useEffect, useEffectEvent, useMemo, useRef, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSharedValue } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { isRough } from "@/geo/accuracy";
import type { LatLng } from "@/geo/types";
import { shownLocation } from "@/location/shownLocation";
import { cameraControlsOffset } from "@/map/controls/cameraControlsOffset";
import { MapCameraControls } from "@/map/controls/MapCameraControls";
import { useMapCamera } from "@/map/controls/useMapCamera";
import { useMapPosition } from "@/map/follow/useMapPosition";
import { PinMarkers } from "@/map/pins/PinMarkers";
import { MapRail } from "@/map/rail/MapRail";
import { recenterDriftM } from "@/map/rail/useRecenterOffer";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import type { MapCamera, ViewSize } from "@/map/trailMapView/types";
import { PellmoraFab } from "@/pins/fab/PellmoraFab";
import { PinFilterControl } from "@/pins/filter/PinFilterControl";
import { PinActions } from "@/pins/PinActions";
import type { PinActionFlowHandle } from "@/pins/sheet/PinActionFlow";
import { useUndoableTrash } from "@/pins/useUndoableTrash";
import type { LngLat } from "@/platform/map/types";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { useRallyMapMembers } from "@/rally/map/rallyMapMembers";
import { RallyMemberMarkers } from "@/rally/map/RallyMemberMarkers";
import type { Pin } from "@/store/types";
import { hapticActionLink, hapticTabSwitch } from "@/theme/haptics";
import { FadeTab } from "@/ui/layout/FadeTab";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";
import { MapWeather } from "./MapWeather";
import { DrawnTrailLayers } from "./pick/DrawnTrailLayers";
import { MapPicker } from "./pick/MapPicker";
import { markPlace, type PickMode, usePicker } from "./pick/usePicker";
import { useFramePadding } from "./useFramePadding";
import { useMapFocus } from "./useMapFocus";
import { useShownMembers } from "./useShownMembers";
import { useShownPins } from "./useShownPins";

/**
 * Last resort when neither a map centre nor a position of the user is known.
 */
const NOWHERE = { latitude: 0, longitude: 0 };

/**
 * Swaps the map's longitude-first pair into named fields; null stays null, so callers can chain
 * fallbacks with `??`.
 */
function toPlace(center: LngLat | null): LatLng | null {
  return center && { latitude: center[1], longitude: center[0] };
}

/** Map tab: the user, their pins and the members of their rally. */
export function MapScreen() {
  useRenderPerfLog("map");
  const isFocused = useMapFocus();
  const { userLocation, userAccuracyM } = useMapPosition(isFocused);
  const pins = useShownPins(userLocation, isFocused);
  const members = useShownMembers(userLocation, isFocused);
  const mapMembers = useRallyMapMembers(members);
  const camera = useMapCamera(userLocation);
  const map = camera.view.ref;
  const shownCamera = useSharedValue<MapCamera | null>(null);
  // A ref, because the centre changes while the map moves and is read only on demand; state would
  // render the whole screen each time.
  const center = useRef<LngLat | null>(null);
  // Null until the first layout. The map and the picker need a real size, so both wait for it.
  const [size, setSize] = useState<ViewSize | null>(null);
  const [isMenuOpen, setMenuOpen] = useState(false);
  // Stays at zeros until the rail has been laid out; then it positions the camera controls and
  // tells the weather alerts what to keep clear of.
  const [rail, setRail] = useState({ x: 0, y: 0, width: 0, height: 0 });
  const { top: topInset, bottom: bottomInset } = useSafeAreaInsets();
  const dimensions = useWindowDimensions();
  const window = { height: dimensions.height, topInset, bottomInset };
  const railBottom = rail.y + rail.height;
  const controlsOffset = cameraControlsOffset({ ...window, railBottom, room: 0 });
  const framePadding = useFramePadding();
  // One element for two places: the rail shows it in a normal window, the camera controls in a low
  // one. `isRailShort` is tested both ways, so it never appears twice.
  const filter = <PinFilterControl />;
  // The floating button would cover the end of the rail.
  const isRailShort = dimensions.height < LOW_WINDOW_PX;

  // The first callback gives the place to start from: the map's centre, else the shown location,
  // else `NOWHERE`. The second is true, for a located user, only if the centre hasn't drifted from
  // them and their accuracy is rough. Without a position it is true until the user moves the map,
  // and also while no map is mounted.
  const picker = usePicker(
    () => toPlace(center.current) ?? shownLocation() ?? NOWHERE,
    () =>
      userLocation
        ? recenterDriftM(userLocation, center.current) === null && isRough(userAccuracyM)
        : !map.current?.isMoved(),
  );
  // `stay` has to come before the switch to overview. It makes the overview count as moved by the
  // user, so a map panned away during following keeps its place instead of being framed anew under
  // the crosshair.
  function pick(mode: PickMode) {
    if (camera.view.followDetached) map.current?.stay();
    camera.chooseMode("overview");
    picker.begin(mode);
  }
  const { trailPoints } = picker.trail;
  // A trail already begun keeps the map where it is, since a restart would take its points out of
  // view.
  usePickParameter(() => {
    pick("point");
    // The shortcut of the app's icon starts at the user's position, wherever the map was left.
    if (!trailPoints) map.current?.restart();
  });
  const isPicking = picker.mode !== null;
  // Memoized so that the map gets the same array until pins, members or trail points change.
  const fitContent = useMemo(
    () => [...pins, ...members, ...(trailPoints ?? [])],
    [pins, members, trailPoints],
  );

  const trash = useUndoableTrash();
  const flow = useRef<PinActionFlowHandle>(null);
  // The action flow is opened through its ref, so an open pin needs no state in this screen.
  function openPin(pin: Pin) {
    hapticTabSwitch();
    flow.current?.open(pin);
  }

  function mark(place: LatLng) {
    hapticActionLink();
    markPlace(place);
  }

  return (
    <FadeTab>
      <View
        style={styles.fill}
        onLayout={({ nativeEvent: { layout } }) => {
          // Browsers report a size of 0 while another screen covers the tab.
          if (layout.width > 0) setSize({ width: layout.width, height: layout.height });
        }}
      >
        {size && (
          <TrailMapView
            {...size}
            {...camera.view}
            borderRadius={0}
            userLocation={userLocation}
            userAccuracyM={userAccuracyM}
            headingIndicator
            isAsleep={!isFocused}
            frameUser
            framePadding={framePadding}
            fitContent={fitContent}
            cameraShared={shownCamera}
            onLongPress={isPicking ? undefined : mark}
            onCenterChange={(next, settled) => {
              // This handler replaces the one spread from `camera.view`, so it must pass the call
              // on, or the camera hook would no longer learn of moves.
              center.current = next;
              camera.view.onCenterChange(next, settled);
            }}
          >
            <PinMarkers pins={pins} onPress={isPicking ? undefined : openPin} />
            <RallyMemberMarkers members={mapMembers} />
            <DrawnTrailLayers idPrefix="pm-maptab" points={trailPoints} />
          </TrailMapView>
        )}
      </View>
      <MapRail
        {...camera.rail}
        hidden={isMenuOpen}
        onLayout={({ nativeEvent: { layout } }) => setRail(layout)}
        groupFilter={!isRailShort && filter}
      />
      <MapCameraControls
        {...camera.controls}
        {...controlsOffset}
        showModeSwitch={!isPicking}
        hidden={isMenuOpen}
        below={isRailShort && filter}
      />
      <MapWeather
        isFocused={isFocused}
        hidden={isPicking}
        width={size?.width ?? 0}
        rail={rail}
        besideRail={controlsOffset.shiftIn}
      />
      {size && (
        <MapPicker
          picker={picker}
          camera={shownCamera}
          size={size}
          user={userLocation}
          center={toPlace(camera.center) ?? userLocation ?? NOWHERE}
          driftM={camera.driftM}
        />
      )}
      <PinActions ref={flow} trash={trash} isQuiet={isPicking} />
      <PellmoraFab
        hidden={isPicking}
        onSeedDropped={picker.restore}
        variant="map"
        onBuildTrailPress={() => pick("trail")}
        onMarkOnMapPress={() => pick("point")}
        onMenuOpenChange={setMenuOpen}
      />
    </FadeTab>
  );
}

/** Starts the point picker for the route parameter `pick`, and clears the parameter. */
function usePickParameter(pickPoint: () => void) {
  const router = useRouter();
  const { pick } = useLocalSearchParams<{ pick?: string }>();
  // The callback is new on each render. As an effect event it stays out of the dependencies, and
  // the effect still calls the latest one.
  const begin = useEffectEvent(pickPoint);
  useEffect(() => {
    if (pick !== "point") return;
    begin();
    // Clearing the parameter lets the same shortcut work again, because the effect reacts only to
    // a change. The run that follows the clearing ends at the check above.
    router.setParams({ pick: undefined });
  }, [pick, router]);
}

const styles = StyleSheet.create({ fill: { ...StyleSheet.absoluteFill } });
