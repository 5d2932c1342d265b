/*
 * Builds the compass tab by joining sensor state, store settings and placed pins, then handing
 * them to a layout as slots. Interference detection and the heading hook run first; their results
 * decide whether the dial, a spinner or an explanation fills the dial slot. Values of the dial
 * travel through DialContext to the components inside it, while pins and sky data have providers
 * of their own. Sheets, the calibration guide and the photo viewer sit outside those providers and
 * are opened by state kept here. Presses that change the lock or the north mode read the store at
 * that moment instead of using rendered values.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { normalizeDeg } from "@/geo/bearings";
import { useT } from "@/i18n";
import { GpsActivityIndicator } from "@/location/GpsActivityIndicator";
import { PellmoraFab } from "@/pins/fab/PellmoraFab";
import { PinFilterControl, useHasPinFilter } from "@/pins/filter/PinFilterControl";
import { PhotoViewerModal } from "@/pins/photo/PhotoViewerModal";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { useCompassInterference } from "@/sensors/useCompassInterference";
import { useAppStore } from "@/store/appStore";
import { asShown } from "@/store/staged";
import { hapticLockButton, hapticNorthToggle } from "@/theme/haptics";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { FadeTab } from "@/ui/layout/FadeTab";
import { BANNER_GAP } from "@/ui/status/StatusBanner";
import { StatusBannerStack } from "@/ui/status/StatusBannerStack";
import { STATUS_PILL_HEIGHT, StatusPill } from "@/ui/status/StatusPill";
import { useCollapsibleStatus } from "@/ui/status/useCollapsibleStatus";
import { useAppActive } from "@/ui/useAppActive";
import { WeatherSheet } from "@/weather/sheet/WeatherSheet";
import { CalibrationOverlay } from "./calibration/CalibrationOverlay";
import { BatteryPackCoachGate } from "./coach/BatteryPackCoachGate";
import { PinMarkersCoachGate } from "./coach/PinMarkersCoach";
import { CompassDetails } from "./CompassDetails";
import { headingIssue } from "./compassIssues";
import { DialContext } from "./dial/DialContext";
import { DialFace } from "./dial/DialFace";
import { useDialValues } from "./dial/useDialValues";
import { createDialHaptics } from "./dialHaptics";
import { FrameDropLog } from "./FrameDropLog";
import { FrameLoop } from "./FrameLoop";
import {
  CompassKeepAwakeGate,
  CompassSensorRateGate,
  HapticsArmGate,
  WeatherRefreshGate,
} from "./heading/CompassGates";
import { useCompassHeading } from "./heading/useCompassHeading";
import { CompassLayout } from "./layout/CompassLayout";
import { useDialRoom } from "./layout/useDialRoom";
import { BearingLockButtonConnector } from "./lock/BearingLockButton";
import { SpokenHeading } from "./lock/SpokenHeading";
import { MagStrengthFeed } from "./MagStrengthOverlay";
import { CompassStarting, NoCompass } from "./NoCompass";
import { NorthToggleButton } from "./NorthToggleButton";
import { ActivePinsProvider } from "./pins/ActivePinsContext";
import { DialPins } from "./pins/DialPins";
import { NearbyTray } from "./pins/NearbyTray";
import { usePlacedPins } from "./pins/usePlacedPins";
import { PinReveal } from "./reveal/PinReveal";
import { SkyProvider } from "./sky/SkyContext";
import { SunMoonOverlay } from "./sky/SunMoonOverlay";
import { WindOverlay } from "./sky/WindOverlay";
import { TrimControl } from "./trim/TrimControl";
import { useInterferenceHaptic } from "./useInterferenceHaptic";
import { useWeatherOpen } from "./useWeatherOpen";

/**
 * Kept outside the component so that renders without a heading pass on the same arrays each time,
 * instead of new empty ones that would look like a change of pins.
 */
const NO_PINS = { compassPins: [], clusters: [] };

/** The compass tab. */
export function CompassScreen() {
  useRenderPerfLog("compass");
  const t = useT();
  const isAppActive = useAppActive();
  // Has to come before useCompassHeading, which takes reportRotationAccuracy from this result as
  // one of its arguments.
  const interference = useCompassInterference({
    enabled: isAppActive,
    devForce: useAppStore((state) => state.devForceCompassInterference),
  });
  // The initializer form runs createDialHaptics on mount and not on later renders, so the object
  // whose turn is called with headings is the same one that HapticsArmGate arms.
  const [haptics] = useState(createDialHaptics);
  // The callback reads the locked bearing from the store when it is called, so it sees a new lock
  // even if this screen has not rendered since. setFocused goes to CompassSensorRateGate further
  // down, which closes the loop from the tab's focus back to this hook.
  const { state, heading, declinationOffset, readHeading, setFocused } = useCompassHeading(
    isAppActive,
    interference.reportRotationAccuracy,
    (deg) => haptics.turn(deg, useAppStore.getState().lockedBearing, performance.now()),
  );
  const isForcedOff = useAppStore((store) => store.devForceCompassUnavailable);
  // The developer switch overrides whatever the sensor reports. The rest of the screen then acts
  // as it does for a real "missing" state: no pins on the dial, no lock button, and NoCompass in
  // the dial's place.
  const compass = isForcedOff ? "missing" : state;
  const hasHeading = compass === "works";
  const dial = useDialValues(heading, declinationOffset);
  // The flag is wrapped in a function, so that it is read when the haptic is considered and not
  // fixed at the value it had during this render.
  useInterferenceHaptic(interference, () => dial.hapticsArmed.get());
  // Called without regard to the heading, because the tray at the bottom shows placed.near even
  // when compassPins and clusters are replaced by NO_PINS.
  const placed = usePlacedPins();
  // Pins and members are placed on the dial by the heading.
  const { compassPins, clusters } = hasHeading ? placed : NO_PINS;
  const isFilterOffered = useHasPinFilter();
  // Both conditions matter twice: they show the filter control, and they reserve the margin beside
  // the notices when the layout is not tight. Keep the two uses on the same value, or the notices
  // would run under the control or leave a gap.
  const hasFilter = useAppStore((store) => store.showCompassPins) && isFilterOffered;
  const [isCalibrating, setCalibrating] = useState(false);
  // Null means that the viewer has no photo. Both the pin reveal in the header and the details
  // below set it, so the two share one viewer.
  const [photoUri, setPhotoUri] = useState<string | null>(null);
  const [isWeatherOpen, setWeatherOpen] = useWeatherOpen();
  const showsStrength = useAppStore((store) => store.devShowMagneticStrength);
  const isLooping = useAppStore((store) => store.devForceFrameLoop);
  const isVerbose = useAppStore((store) => store.devVerboseLogging);
  const northMode = useAppStore((store) => store.northMode);
  // The scale goes to the dial's face. When isTight is set, the controls stand in a row instead of
  // a column, and the notices drop their side margin.
  const { compassScale, isTight } = useDialRoom();
  // Zero until the controls are laid out, then their measured width. The status pill treats that
  // strip as an obstacle: in a header 360 wide with controls of 48, it starts at x = 312.
  const [controlsWidth, setControlsWidth] = useState(0);
  // Also read directly further down: while its active flag is set, the battery pack hint is
  // suppressed, as it is during calibration.
  const headingStatus = headingIssue(interference, t, () => setCalibrating(true));
  const status = useCollapsibleStatus([headingStatus]);

  // Locks the current heading, or releases the lock if there is one. The heading comes from
  // readHeading at the time of the press, since a rendered value could lag behind the dial.
  function toggleLock() {
    const { lockedBearing, setLockedBearing } = asShown(useAppStore.getState());
    const headingDeg = readHeading();
    // With a lock at 90 and a heading of 120 this is false, so the press clears the lock and does
    // not move it to 120. Without a lock and without a heading it is false too, and the bearing
    // stays null.
    const isLocking = lockedBearing === null && headingDeg !== null;
    setLockedBearing(isLocking ? normalizeDeg(headingDeg) : null);
    hapticLockButton();
  }

  return (
    <FadeTab>
      <DialContext value={dial}>
        <HapticsArmGate hapticsArmed={dial.hapticsArmed} onArm={haptics.arm} />
        <CompassKeepAwakeGate />
        <WeatherRefreshGate />
        <CompassSensorRateGate isAppActive={isAppActive} onFocusChange={setFocused} />
        {isVerbose && <FrameDropLog />}
        <ActivePinsProvider compassPins={compassPins} clusters={clusters}>
          <SkyProvider hasHeading={hasHeading}>
            <CompassLayout
              header={
                <PinReveal
                  compassPins={compassPins}
                  onPhotoPress={setPhotoUri}
                  controlsWidth={controlsWidth}
                  renderTitleAccessory={({ width, logo }) => (
                    <StatusPill
                      pills={status.pills}
                      onExpand={status.expandAll}
                      containerWidth={width}
                      obstacles={[logo, { x: width - controlsWidth, width: controlsWidth }]}
                      top={(logo.height - STATUS_PILL_HEIGHT) / 2}
                    />
                  )}
                />
              }
              controls={
                <View
                  onLayout={({ nativeEvent }) => setControlsWidth(nativeEvent.layout.width)}
                  style={isTight ? styles.controlsInRow : styles.controls}
                >
                  <NorthToggleButton northMode={northMode} onPress={toggleNorth} />
                  {hasFilter && <PinFilterControl />}
                </View>
              }
              notices={
                <View style={!isTight && hasFilter && styles.besideControls}>
                  <StatusBannerStack banners={status.banners} onCollapse={status.collapse} />
                  {hasHeading && status.banners.length === 0 && (
                    <PinMarkersCoachGate drawnPinsLength={compassPins.length}>
                      <BatteryPackCoachGate suppressed={headingStatus.active || isCalibrating} />
                    </PinMarkersCoachGate>
                  )}
                </View>
              }
              details={
                <CompassDetails
                  onWeatherPress={() => setWeatherOpen(true)}
                  onPhotoPress={setPhotoUri}
                />
              }
              dial={
                hasHeading ? (
                  <View>
                    <DialFace
                      scale={compassScale}
                      isDimmed={interference.showInterference || interference.showNeedsCalibration}
                    >
                      <SunMoonOverlay />
                      <WindOverlay />
                      <DialPins compassPins={compassPins} clusters={clusters} />
                    </DialFace>
                    <SpokenHeading readHeading={readHeading} />
                  </View>
                ) : compass === "starting" ? (
                  <CompassStarting />
                ) : (
                  <NoCompass obstacle={compass} />
                )
              }
              actions={
                <>
                  {hasHeading && <BearingLockButtonConnector onPress={toggleLock} />}
                  {/* The first heading brings the dial, which would push it away under a finger. */}
                  {compass !== "starting" && <TrimControl />}
                </>
              }
              tray={<NearbyTray items={placed.near} />}
            />
          </SkyProvider>
        </ActivePinsProvider>
      </DialContext>
      {showsStrength && (
        <MagStrengthFeed
          strengthRef={interference.magStrengthRef}
          rawStrengthRef={interference.rawMagStrengthRef}
        />
      )}
      {isLooping && <FrameLoop />}
      <PellmoraFab showWeather={false} showRally={false} />
      <WeatherSheet visible={isWeatherOpen} onClose={() => setWeatherOpen(false)} />
      <CalibrationOverlay visible={isCalibrating} onDismiss={() => setCalibrating(false)} />
      <PhotoViewerModal uri={photoUri} onClose={() => setPhotoUri(null)} />
      <GpsActivityIndicator />
    </FadeTab>
  );
}

/**
 * Needs nothing from the component, so it lives outside and keeps one identity across renders. The
 * mode is read from the store on each press, so quick presses alternate even before the screen has
 * rendered again.
 */
function toggleNorth() {
  const { northMode, setLockedBearing, setNorthMode } = useAppStore.getState();
  // The locked bearing is relative to the previous north.
  setLockedBearing(null);
  // Set after the lock is cleared, so that no store update pairs the old bearing with the new
  // north.
  setNorthMode(northMode === "true" ? "magnetic" : "true");
  hapticNorthToggle();
}

const styles = StyleSheet.create({
  controls: { alignItems: "flex-end", gap: 8 },
  controlsInRow: { flexDirection: "row", gap: 8 },
  // Makes room for the lower of two controls, which is beside the notices.
  besideControls: { marginEnd: PILL_COLLAPSED_SIZE + BANNER_GAP },
});
