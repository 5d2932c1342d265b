import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { PellmoraFab } from "@/pins/fab/PellmoraFab";
import { useCompassInterference } from "@/sensors/useCompassInterference";
import { useAppStore } from "@/store/appStore";
import { FadeTab } from "@/ui/layout/FadeTab";
import { StatusBannerStack } from "@/ui/status/StatusBannerStack";
import { useCollapsibleStatus } from "@/ui/status/useCollapsibleStatus";
import { CalibrationOverlay } from "./calibration/CalibrationOverlay";
import { CompassHeader } from "./CompassHeader";
import { headingIssue } from "./compassIssues";
import { DialContext } from "./dial/DialContext";
import { DialFace } from "./dial/DialFace";
import { useDialValues } from "./dial/useDialValues";
import { createDialHaptics } from "./dialHaptics";
import { FocusWork } from "./heading/FocusWork";
import { useAppActive } from "./heading/useAppActive";
import { useCompassHeading } from "./heading/useCompassHeading";
import { CompassLayout } from "./layout/CompassLayout";
import { useDialRoom } from "./layout/useDialRoom";
import { BearingLockButton } from "./lock/BearingLockButton";
import { SpokenHeading } from "./lock/SpokenHeading";
import { NoCompass } from "./NoCompass";
import { NorthToggleButton } from "./NorthToggleButton";

/** A dial that turns with the hand, and everything that has a place on it. */
export function CompassScreen() {
  useRenderPerfLog("compass");
  const t = useT();
  const isAppActive = useAppActive();
  const interference = useCompassInterference({
    enabled: isAppActive,
    devForce: useAppStore((state) => state.devForceCompassInterference),
  });
  const [haptics] = useState(createDialHaptics);
  const { state, heading, readHeading } = useCompassHeading(
    isAppActive,
    interference.reportRotationAccuracy,
    (deg) => haptics.turn(deg, useAppStore.getState().lockedBearing, performance.now()),
  );
  const isForcedOff = useAppStore((store) => store.devForceCompassUnavailable);
  const compass = isForcedOff ? "missing" : state;
  const dial = useDialValues(heading);
  const { scale } = useDialRoom();
  const [isCalibrating, setCalibrating] = useState(false);
  const [controlsWidth, setControlsWidth] = useState(0);
  const status = useCollapsibleStatus([headingIssue(interference, t, () => setCalibrating(true))]);

  return (
    <FadeTab>
      <DialContext value={dial}>
        <FocusWork
          isAppActive={isAppActive}
          onArm={(isArmed) => {
            haptics.arm(isArmed);
            dial.hapticsArmed.set(isArmed);
          }}
        />
        <CompassLayout
          header={
            <CompassHeader
              pills={status.pills}
              onExpand={status.expandAll}
              controlsWidth={controlsWidth}
            />
          }
          controls={
            <View onLayout={({ nativeEvent }) => setControlsWidth(nativeEvent.layout.width)}>
              {compass === "works" && <NorthToggleButton />}
            </View>
          }
          notices={<StatusBannerStack banners={status.banners} onCollapse={status.collapse} />}
          details={null}
          dial={
            compass === "works" ? (
              <SpokenHeading readHeading={readHeading}>
                <DialFace
                  scale={scale}
                  isDimmed={interference.showInterference || interference.showNeedsCalibration}
                >
                  {/* Pins, the sun and the moon. */}
                  {null}
                </DialFace>
              </SpokenHeading>
            ) : (
              compass !== "starting" && <NoCompass obstacle={compass} />
            )
          }
          actions={compass === "works" && <BearingLockButton readHeading={readHeading} />}
          tray={null}
        />
      </DialContext>
      <PellmoraFab />
      <CalibrationOverlay visible={isCalibrating} onDismiss={() => setCalibrating(false)} />
    </FadeTab>
  );
}
