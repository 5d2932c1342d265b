/*
 * Shows the trail being recorded on a full-screen map, with its controls laid over it. The
 * recorded line from the store and the current position are merged into one trail for the map, and
 * the camera hook supplies the props of the map view, the rail and the camera controls. Whether
 * the overview keeps framing the trail is state of the screen, set by the map and the rail alike.
 * The stop button just opens the dialog; the screen goes back once the store has no recording,
 * whatever ended it.
 */
import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { cameraControlsOffset } from "@/map/controls/cameraControlsOffset";
import { MapCameraControls } from "@/map/controls/MapCameraControls";
import { useMapCamera } from "@/map/controls/useMapCamera";
import { type MapPosition, useMapPosition } from "@/map/follow/useMapPosition";
import { MapRail } from "@/map/rail/MapRail";
import { MAP_CAMERA_CONTROLS_BOTTOM } from "@/map/rail/metrics";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import { keepAwake } from "@/platform/keepAwake";
import { useRootViewSize } from "@/platform/rootViewSize";
import { useAppStore } from "@/store/appStore";
import type { Trail } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { useRecordedLine } from "@/trails/recording/useRecordedLength";
import { CloseButton } from "@/ui/buttons/CloseButton";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { useAppActive } from "@/ui/useAppActive";
import { LiveHeader } from "./LiveHeader";
import { StopDialog } from "./StopDialog";
import { walkedTail } from "./walkedTail";

/** The recording as a trail for the map, extended to the user's position. */
function useLiveTrail({ userLocation, userAccuracyM }: MapPosition): Trail | null {
  const line = useRecordedLine();
  const intervalM = useAppStore((state) => state.trailIntervalM);
  const isProvisional = useAppStore((state) => state.recordingOriginProvisional);
  // Memoized, so that a render with the same line and position hands the map the same trail
  // object.
  return useMemo(() => {
    const [first, last] = [line[0], line.at(-1)];
    // An empty line has no first point. Without a trail, the map, the rail and the camera controls
    // are left out, while the buttons stay usable.
    if (!first || !last) return null;
    // A provisional origin can still move, so no tail is drawn from it.
    const tail = isProvisional ? null : walkedTail(last, userLocation, userAccuracyM, intervalM);
    // The tail is put into a new array, which leaves the recorded line as it is. It also carries
    // the time of the last point, so `endedAt` holds with or without it.
    return {
      pinId: "",
      points: tail ? [...line, tail] : line,
      startedAt: first.t,
      endedAt: last.t,
      intervalM,
    };
  }, [line, intervalM, isProvisional, userLocation, userAccuracyM]);
}

/** Below this height the buttons stand side by side. */
const LOW_PX = 500;
const EDGE_PX = 24;
/** Sizes of the controls over the map. The trail is framed between them. */
const HEADER_PX = 110;
/**
 * One of these two is added to the bottom inset: with an inset of 34, stacked buttons take 34 +
 * 180 = 214 and a row takes 34 + 110 = 144.
 */
const BUTTON_ROW_PX = 110;
const BUTTON_COLUMN_PX = 180;
const SIDE_PX = 80;

/** Keeps the screen on and requests a position every second. */
function useLiveTrailActive(): void {
  // The empty dependency list ties both effects to the time the screen is mounted.
  useEffect(() => {
    const { setLiveTrailActive } = useAppStore.getState();
    setLiveTrailActive(true);
    const release = keepAwake();
    // Undoes both on unmount. Otherwise the display would stay on and the flag would stay set
    // after the screen is left.
    return () => {
      release();
      setLiveTrailActive(false);
    };
  }, []);
}

/** The trail that is being recorded, on a full-screen map. */
export function LiveTrailScreen() {
  useLiveTrailActive();
  const t = useT();
  const colors = useM3Colors();
  const goBack = useGoBack();
  const { top, bottom } = useSafeAreaInsets();
  const { width, height } = useRootViewSize();
  // A height of 499 gives a row, 500 still a column.
  const isLow = height < LOW_PX;
  const isRecording = useAppStore((state) => state.recordingTrailPinId !== null);
  // Undefined while the id matches no pin, as with the placeholder id before the first position.
  // The map then gets the first point of the trail instead.
  const pin = useAppStore(({ pins, recordingTrailPinId }) =>
    pins.find(({ id }) => id === recordingTrailPinId),
  );
  const showsAccuracies = useAppStore((state) => state.devShowTrailPointRings);
  const position = useMapPosition(useAppActive());
  const { userLocation, userAccuracyM } = position;
  const trail = useLiveTrail(position);
  const camera = useMapCamera(userLocation);
  /** The user has panned the overview, which stops the automatic framing. */
  const [isFrameDetached, setFrameDetached] = useState(false);
  const [isStopping, setStopping] = useState(false);
  // Stays 0 until the rail has been laid out; the camera controls are then placed again with the
  // measured value.
  const [railBottom, setRailBottom] = useState(0);
  // The recording may also end elsewhere.
  const leave = useEffectEvent(goBack);
  // Runs on mount too, so the screen goes back at once if nothing is being recorded. `leave` calls
  // the latest `goBack` without making it a dependency, so a new `goBack` doesn't run the effect
  // again.
  useEffect(() => {
    if (!isRecording) leave();
  }, [isRecording]);

  // Their other props are passed on unchanged; just the press handlers are wrapped below.
  const { recenter, fitAll } = camera.rail;
  return (
    <View style={[styles.fill, { backgroundColor: colors.surface }]}>
      {trail && (
        <TrailMapView
          {...camera.view}
          width={width}
          height={height}
          framePadding={{
            top: top + HEADER_PX,
            bottom: bottom + (isLow ? BUTTON_ROW_PX : BUTTON_COLUMN_PX),
            left: SIDE_PX,
            right: SIDE_PX,
          }}
          trail={trail}
          pin={pin ?? trail.points[0]}
          userLocation={userLocation}
          userAccuracyM={userAccuracyM}
          headingIndicator
          showEndMarker={false}
          autoFrame
          autoFrameDetached={isFrameDetached}
          onAutoFrameDetach={() => setFrameDetached(true)}
          showPointAccuracy={showsAccuracies}
        />
      )}
      {isRecording && <LiveHeader />}
      {trail && (
        <>
          <MapRail
            onLayout={({ nativeEvent: { layout } }) => setRailBottom(layout.y + layout.height)}
            compass={camera.rail.compass}
            recenter={{
              ...recenter,
              // Recentring out of the overview counts as leaving the frame, just as panning does,
              // so the framing is detached before the camera is told to move.
              onPress() {
                if (camera.mode === "overview") setFrameDetached(true);
                recenter.onPress();
              },
            }}
            fitAll={{
              ...fitAll,
              // While detached, a press merely turns the framing on again and the camera's own
              // handler isn't called. The next press reaches that handler.
              onPress: () => (isFrameDetached ? setFrameDetached(false) : fitAll.onPress()),
            }}
          />
          <MapCameraControls
            {...camera.controls}
            {...cameraControlsOffset({
              height,
              topInset: top,
              bottomInset: bottom,
              railBottom,
              room: MAP_CAMERA_CONTROLS_BOTTOM - EDGE_PX,
            })}
          />
        </>
      )}
      <View
        style={[
          styles.actions,
          { bottom: bottom + EDGE_PX, flexDirection: isLow ? "row" : "column" },
        ]}
      >
        <OutlinedButton
          icon="circle-stop"
          label={t("trail.stopAndSave")}
          fontSize={16}
          fontFamily={Fonts.semiBold}
          backgroundColor={colors.surfaceContainerHigh}
          onPress={() => setStopping(true)}
        />
        <CloseButton accessibilityLabel={t("a11y.close")} onPress={goBack} />
      </View>
      <StopDialog visible={isStopping} onClose={() => setStopping(false)} />
    </View>
  );
}

/**
 * The container takes no touches itself ("box-none"), so the map can still be dragged in the gaps
 * between the buttons.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  actions: {
    position: "absolute",
    alignSelf: "center",
    alignItems: "center",
    gap: 16,
    pointerEvents: "box-none",
  },
});
