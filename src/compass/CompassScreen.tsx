import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { GpsActivityIndicator } from "@/location/GpsActivityIndicator";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { PellmoraFab } from "@/pins/fab/PellmoraFab";
import { PinFilterControl, useHasPinFilter } from "@/pins/filter/PinFilterControl";
import { useCompassInterference } from "@/sensors/useCompassInterference";
import { useAppStore } from "@/store/appStore";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { FadeTab } from "@/ui/layout/FadeTab";
import { BANNER_GAP } from "@/ui/status/StatusBanner";
import { StatusBannerStack } from "@/ui/status/StatusBannerStack";
import { useCollapsibleStatus } from "@/ui/status/useCollapsibleStatus";
import { useAppActive } from "@/ui/useAppActive";
import { WeatherSheet } from "@/weather/sheet/WeatherSheet";
import { CalibrationOverlay } from "./calibration/CalibrationOverlay";
import { BatteryPackCoachGate } from "./coach/BatteryPackCoachGate";
import { PinMarkersCoach } from "./coach/PinMarkersCoach";
import { CompassDetails } from "./CompassDetails";
import { CompassHeader } from "./CompassHeader";
import { headingIssue } from "./compassIssues";
import { DialContext } from "./dial/DialContext";
import { DialFace } from "./dial/DialFace";
import { useDialValues } from "./dial/useDialValues";
import { createDialHaptics } from "./dialHaptics";
import { FrameLoop } from "./FrameLoop";
import { FocusWork } from "./heading/FocusWork";
import { useCompassHeading } from "./heading/useCompassHeading";
import { CompassLayout } from "./layout/CompassLayout";
import { useDialRoom } from "./layout/useDialRoom";
import { BearingLockButton } from "./lock/BearingLockButton";
import { SpokenHeading } from "./lock/SpokenHeading";
import { MagStrengthOverlay } from "./MagStrengthOverlay";
import { CompassStarting, NoCompass } from "./NoCompass";
import { NorthToggleButton } from "./NorthToggleButton";
import { CompassPinsProvider } from "./pins/CompassPinsContext";
import { DialPins } from "./pins/DialPins";
import { NearbyTray } from "./pins/NearbyTray";
import { PinReveal } from "./reveal/PinReveal";
import { SkyProvider } from "./sky/SkyContext";
import { SkyOnDial } from "./sky/SkyOnDial";
import { TrimControl } from "./trim/TrimControl";
import { useInterferenceHaptic } from "./useInterferenceHaptic";
import { useWeatherOpen } from "./useWeatherOpen";

/** The compass tab. */
export function CompassScreen() {
  useRenderPerfLog("compass");
  const t = useT();
  const isAppActive = useAppActive();
  const interference = useCompassInterference({
    enabled: isAppActive,
    devForce: useAppStore((state) => state.devForceCompassInterference),
  });
  const [haptics] = useState(createDialHaptics);
  const { state, heading, declinationOffset, readHeading, look } = useCompassHeading(
    isAppActive,
    interference.reportRotationAccuracy,
    (deg) => haptics.turn(deg, useAppStore.getState().lockedBearing, performance.now()),
  );
  const isForcedOff = useAppStore((store) => store.devForceCompassUnavailable);
  const compass = isForcedOff ? "missing" : state;
  const hasHeading = compass === "works";
  const dial = useDialValues(heading, declinationOffset);
  useInterferenceHaptic(interference, () => dial.hapticsArmed.get());
  const isFilterOffered = useHasPinFilter();
  const hasFilter = useAppStore((store) => store.showCompassPins) && isFilterOffered;
  const [isCalibrating, setCalibrating] = useState(false);
  const [isWeatherOpen, setWeatherOpen] = useWeatherOpen();
  const showsStrength = useAppStore((store) => store.devShowMagneticStrength);
  const isLooping = useAppStore((store) => store.devForceFrameLoop);
  const { scale, isTight } = useDialRoom();
  const [controlsWidth, setControlsWidth] = useState(0);
  const headingStatus = headingIssue(interference, t, () => setCalibrating(true));
  const status = useCollapsibleStatus([headingStatus]);

  return (
    <FadeTab>
      <DialContext value={dial}>
        <FocusWork
          isAppActive={isAppActive}
          onLook={look}
          onArm={(isArmed) => {
            haptics.arm(isArmed);
            dial.hapticsArmed.set(isArmed);
          }}
        />
        <CompassPinsProvider hasHeading={hasHeading}>
          <SkyProvider hasHeading={hasHeading}>
            <CompassLayout
              header={
                <PinReveal>
                  <CompassHeader
                    pills={status.pills}
                    onExpand={status.expandAll}
                    controlsWidth={controlsWidth}
                  />
                </PinReveal>
              }
              controls={
                <View
                  onLayout={({ nativeEvent }) => setControlsWidth(nativeEvent.layout.width)}
                  style={isTight ? styles.controlsInRow : styles.controls}
                >
                  <NorthToggleButton />
                  {hasFilter && <PinFilterControl />}
                </View>
              }
              notices={
                <View style={!isTight && hasFilter && styles.besideControls}>
                  <StatusBannerStack banners={status.banners} onCollapse={status.collapse} />
                  {hasHeading && status.banners.length === 0 && (
                    <PinMarkersCoach>
                      <BatteryPackCoachGate suppressed={headingStatus.active || isCalibrating} />
                    </PinMarkersCoach>
                  )}
                </View>
              }
              details={<CompassDetails onWeatherPress={() => setWeatherOpen(true)} />}
              dial={
                hasHeading ? (
                  <View>
                    <DialFace
                      scale={scale}
                      isDimmed={interference.showInterference || interference.showNeedsCalibration}
                    >
                      <SkyOnDial />
                      <DialPins />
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
                  {hasHeading && <BearingLockButton readHeading={readHeading} />}
                  <TrimControl />
                </>
              }
              tray={<NearbyTray />}
            />
          </SkyProvider>
        </CompassPinsProvider>
      </DialContext>
      {showsStrength && (
        <MagStrengthOverlay
          strengthUt={interference.magStrengthRef}
          rawUt={interference.rawMagStrengthRef}
        />
      )}
      {isLooping && <FrameLoop />}
      <PellmoraFab showWeather={false} showRally={false} />
      <WeatherSheet visible={isWeatherOpen} onClose={() => setWeatherOpen(false)} />
      <CalibrationOverlay visible={isCalibrating} onDismiss={() => setCalibrating(false)} />
      <GpsActivityIndicator />
    </FadeTab>
  );
}

const styles = StyleSheet.create({
  controls: { alignItems: "flex-end", gap: 8 },
  controlsInRow: { flexDirection: "row", gap: 8 },
  /** The lower of two controls reaches down beside the notices. */
  besideControls: { marginEnd: PILL_COLLAPSED_SIZE + BANNER_GAP },
});
