/*
 * Composes guidance to a target out of hooks and views. The chosen route and any reroute lead to a
 * trail, the trail and the target go into `useGuidance`, and the resulting `guidance` object is
 * handed to the arrow, the map, the texts and the issues. `view` switches between arrow and map,
 * and the window's size decides whether texts stand above and below the arrow or beside it. The
 * texts report their measured edges, from which the arrow gets its room.
 */
import { useEffect, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useStore } from "zustand";
import { CalibrationOverlay } from "@/compass/calibration/CalibrationOverlay";
import { useInterferenceHaptic } from "@/compass/useInterferenceHaptic";
import { useT } from "@/i18n";
import { GpsActivityIndicator } from "@/location/GpsActivityIndicator";
import { MAP_RAIL_EDGE_RESERVE } from "@/map/rail/metrics";
import { askForReview } from "@/pins/askForReview";
import { PhotoViewerModal } from "@/pins/photo/PhotoViewerModal";
import { useCompassInterference } from "@/sensors/useCompassInterference";
import { useAppStore } from "@/store/appStore";
import { asShown } from "@/store/staged";
import { CloseButton } from "@/ui/buttons/CloseButton";
import { isLowWindow, LOW_WINDOW_PX } from "@/ui/layout/lowWindow";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import { FadesOnArrival } from "./arrival/FadesOnArrival";
import { ArrowArea } from "./arrow/ArrowArea";
import { DeveloperLayer } from "./developer/DeveloperLayer";
import { DistanceReadoutFeed } from "./readouts/DistanceReadout";
import { NoPositionReadout } from "./readouts/NoPositionReadout";
import { PositionAge } from "./readouts/PositionAge";
import { VerticalDeltaReadoutFeed } from "./readouts/VerticalDeltaReadout";
import { HeadingStrip } from "./status/HeadingStrip";
import { useNavigateIssues } from "./status/useNavigateIssues";
import type { NavigateParams, NavigationTarget } from "./target/navigationTarget";
import { useGuidanceTrail } from "./target/useGuidanceTrail";
import { RAIL_OVERLAP, TopColumn } from "./TopColumn";
import { useGuidance } from "./useGuidance";
import { useNavLog } from "./useNavLog";
import { useAutomaticReroute, useReroute } from "./useReroute";
import { MapInk } from "./views/MapInk";
import { NavigateViews } from "./views/NavigateViews";

/** Narrower windows, such as a page at 200 % zoom, have no room for the strip. */
const NARROW_PX = 280;
/** In a low window, the texts stand beside the arrow: widths as shares of the window's. */
const SIDE_SHARE = 0.33;
/**
 * The arrow's largest size. In a window 800 wide, it gets up to 200 between two columns of 264;
 * together the three shares take 0.91 of the width.
 */
const LOW_ARROW_SHARE = 0.25;

interface Props {
  target: NavigationTarget;
  /** Id of the directions route that the user chose for the target. */
  routeId: NavigateParams["routeId"];
  onClose: () => void;
}

/** Guidance to one target: a large arrow or a map, with the target's name and the distance. */
export function GuidanceScreen({ target, routeId, onClose }: Props) {
  const t = useT();
  const { top, bottom } = useSafeAreaInsets();
  const { start, end } = useSideInsets();
  const { width, height } = useWindowDimensions();
  // Chooses between the two layouts: side by side in a low window, stacked otherwise.
  const isLow = isLowWindow({ width, height });
  const isNarrow = width < NARROW_PX;
  // Has to precede `useGuidance`, which passes the accuracy of the rotation back through
  // `reportRotationAccuracy`.
  const interference = useCompassInterference({
    enabled: true,
    devForce: useAppStore((state) => state.devForceCompassInterference),
  });
  useInterferenceHaptic(interference);
  // Either cause makes the heading doubtful, so the arrow, the top column and the strip get one
  // flag for both.
  const isDisturbed = interference.showInterference || interference.showNeedsCalibration;
  // The order of these hooks follows their data: the trail needs the reroute's route, and guidance
  // needs the trail.
  const reroute = useReroute(target, routeId);
  const guidanceTrail = useGuidanceTrail(target, reroute.route);
  // Before `useGuidance`, since it sets the interval of the positions.
  useActiveNavigation(target);
  useNavLog(reroute);
  const { guidance, retry, motion, compassNoiseDeg } = useGuidance(
    target,
    guidanceTrail,
    interference.reportRotationAccuracy,
  );
  // Closes the circle: guidance depends on the reroute through the trail, and can in turn start a
  // new one. That is why this is a hook apart from `useReroute`, called once `guidance` exists.
  useAutomaticReroute(guidance, reroute);

  // Selects single fields, so that the screen renders again when one of them changes and not at
  // each update of the guidance state. The feeds and other children receive `guidance` itself.
  const hasLocation = useStore(guidance.state, (state) => state.hasLocation);
  // On the map with a trail, the distance readout is hidden unless this is set.
  const direct = useStore(guidance.state, (state) => state.direct);
  const showsVerticalDelta = useAppStore((state) => state.devShowVerticalDelta);
  const [isCalibrating, setCalibrating] = useState(false);
  // The photo that the viewer shows. Both the arrow area and the top column can set it; closing
  // the viewer sets it back to null.
  const [viewedPhoto, setViewedPhoto] = useState<string | null>(null);
  // The callback lets an issue open the calibration overlay, which lies outside the views at the
  // end of the screen.
  const issues = useNavigateIssues(guidance, reroute, interference, () => setCalibrating(true));

  function close() {
    // Read at the moment of closing, so reaching the target needs no state of its own here.
    if (guidance.hasReached()) askForReview();
    onClose();
  }

  // This and the next three are measured by `onLayout` or reported by a child, and are 0 until
  // then. A change renders the screen again with new room for the arrow.
  const [areaHeight, setAreaHeight] = useState(0);
  // The lower edge of the top column, its offset plus its height. The views get it as their header
  // height too.
  const [headerBottom, setHeaderBottom] = useState(0);
  // Taken off the header's edge: with a header down to 260 and 60 of it for the arrival column,
  // the arrow may begin at 200.
  const [etaHeight, setEtaHeight] = useState(0);
  // While this is 0, the arrow's room ends at the bottom of the area instead, since an end at 0
  // would leave it none.
  const [readoutTop, setReadoutTop] = useState(0);
  // Evaluated for the first render alone: a trail that has a route opens the map, otherwise the
  // setting decides. A route that arrives later, or a changed setting, doesn't take the user out
  // of the current view.
  const [view, setView] = useState(() =>
    guidanceTrail?.route ? "map" : asShown(useAppStore.getState()).defaultNavView,
  );
  const isMap = view === "map";
  // In half of a split screen, the arrow needs the strip's place.
  const hasStrip = !isNarrow && (isMap || isLow || height >= LOW_WINDOW_PX);
  // The arrow view has a rail just for a trail, and a low window has none. On the map, the strip
  // keeps `RAIL_OVERLAP` free at its end when there is one.
  const hasRail = (isMap || guidanceTrail !== null) && !isLow;
  // The arrow area comes first and fills the column, so the top column and the readouts are drawn
  // over it. In a stacked layout 400 wide, the arrow is at most 200 in size.
  return (
    <>
      <NavigateViews
        view={view}
        onViewChange={setView}
        guidance={guidance}
        target={target}
        guidanceTrail={guidanceTrail}
        headerHeight={headerBottom}
        isRerouting={reroute.status.status === "loading"}
        onReroute={() => void reroute.requestReroute()}
      >
        <View
          style={[
            styles.column,
            { marginTop: top, marginBottom: bottom, marginStart: start, marginEnd: end },
          ]}
        >
          <View
            onLayout={({ nativeEvent }) => setAreaHeight(nativeEvent.layout.height)}
            style={styles.arrowArea}
          >
            {!isMap && (
              <ArrowArea
                guidance={guidance}
                motion={motion}
                target={target}
                room={
                  isLow
                    ? { areaHeight, top: 0, bottom: areaHeight, maxSize: width * LOW_ARROW_SHARE }
                    : {
                        areaHeight,
                        // The arrow may reach up beside the arrival column, which is narrow.
                        top: headerBottom - etaHeight,
                        bottom: readoutTop || areaHeight,
                        maxSize: width / 2,
                      }
                }
                isDisturbed={isDisturbed}
                onRetry={retry}
                onViewPhoto={setViewedPhoto}
              />
            )}
          </View>
          <TopColumn
            guidance={guidance}
            target={target}
            guidanceTrail={guidanceTrail}
            hasRail={hasRail}
            isOnMap={isMap}
            isAside={isLow}
            style={isLow && styles.side}
            issues={issues}
            isDisturbed={isDisturbed}
            strip={
              hasStrip && (
                <HeadingStrip
                  guidance={guidance}
                  target={target}
                  travelMode={guidanceTrail?.route?.mode ?? null}
                  isOnMap={isMap}
                  coveredEnd={hasRail && isMap ? RAIL_OVERLAP : 0}
                  isDisturbed={isDisturbed}
                  compassNoiseDeg={compassNoiseDeg}
                />
              )
            }
            onLayout={({ nativeEvent: { layout } }) => setHeaderBottom(layout.y + layout.height)}
            onEtaHeight={setEtaHeight}
            onViewPhoto={setViewedPhoto}
          />
          <View
            onLayout={({ nativeEvent }) => setReadoutTop(nativeEvent.layout.y)}
            style={[
              styles.readouts,
              isLow ? (isMap ? styles.corner : [styles.side, styles.farSide]) : styles.below,
              isNarrow && styles.besideSwitch,
            ]}
          >
            {hasLocation ? (
              <FadesOnArrival sinkPx={20}>
                <View style={styles.center}>
                  <MapInk isOnMap={isMap}>
                    <DistanceReadoutFeed
                      guidance={guidance}
                      hidden={isMap && guidanceTrail !== null && !direct}
                    />
                    {showsVerticalDelta && <VerticalDeltaReadoutFeed pin={target} />}
                    <PositionAge guidance={guidance} />
                  </MapInk>
                </View>
              </FadesOnArrival>
            ) : (
              isMap && (
                <MapInk isOnMap>
                  <NoPositionReadout guidance={guidance} />
                </MapInk>
              )
            )}
            <CloseButton accessibilityLabel={t("a11y.navigate.close")} onPress={close} />
          </View>
          <DeveloperLayer guidance={guidance} isOnMap={isMap} hasRail={hasRail} />
        </View>
      </NavigateViews>
      <GpsActivityIndicator />
      <CalibrationOverlay visible={isCalibrating} onDismiss={() => setCalibrating(false)} />
      <PhotoViewerModal uri={viewedPhoto} onClose={() => setViewedPhoto(null)} />
    </>
  );
}

/** Tells the position watcher what is shown; it chooses its interval accordingly. */
function useActiveNavigation({ id, latitude, longitude }: NavigationTarget) {
  // Depends on the id and coordinates rather than the object, so an equal target in a new object
  // doesn't set it again, while a moved one does.
  useEffect(() => {
    const { setActiveNavigationPinId } = useAppStore.getState();
    setActiveNavigationPinId(id, { latitude, longitude });
  }, [id, latitude, longitude]);
  // An effect of its own without dependencies, so that its cleanup runs when the screen goes. As
  // the cleanup of the effect above, it would also clear the id for a moment whenever the target
  // moves.
  useEffect(() => () => useAppStore.getState().setActiveNavigationPinId(null), []);
  const showsEta = useAppStore((state) => state.showEta);
  // Follows the setting while the screen is open. The cleanup switches the readout off both before
  // a change and at the end.
  useEffect(() => {
    const { setSpeedReadoutActive } = useAppStore.getState();
    setSpeedReadoutActive(showsEta);
    return () => setSpeedReadoutActive(false);
  }, [showsEta]);
}

/**
 * `start` and `end` follow the reading direction, so the layout mirrors in right-to-left
 * languages. With "box-none", the containers that cover the views let touches through, while their
 * children still receive them.
 */
const styles = StyleSheet.create({
  column: { flex: 1, pointerEvents: "box-none" },
  arrowArea: {
    position: "absolute",
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: "center",
    justifyContent: "center",
    pointerEvents: "box-none",
  },
  readouts: { alignItems: "center", gap: 16, pointerEvents: "box-none" },
  below: { marginTop: "auto", marginBottom: 40 },
  besideSwitch: { marginEnd: MAP_RAIL_EDGE_RESERVE },
  side: { width: `${SIDE_SHARE * 100}%` },
  /** In the bottom corner, to keep the map free. */
  corner: { position: "absolute", bottom: 12, start: 16, flexDirection: "row-reverse" },
  farSide: {
    position: "absolute",
    top: 0,
    bottom: 0,
    // Keeps clear of the buttons that switch between the arrow and the map view.
    end: MAP_RAIL_EDGE_RESERVE,
    justifyContent: "center",
  },
  // Browsers make the position's age no wider than this view, in which it can be the only text.
  center: { alignItems: "center", minWidth: 180 },
});
