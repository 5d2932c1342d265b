/*
 * Stacks the warnings shown above the aim: a compass problem, a weak position signal and a country
 * that is out of play. The compass banner takes its visibility, text and press action from
 * `headingIssue`; the other two depend directly on the props. The one piece of state is whether
 * the calibration overlay is open: the callback given to `headingIssue` opens it, and dismissing
 * the overlay closes it.
 */
import { useState } from "react";
import { CalibrationOverlay } from "@/compass/calibration/CalibrationOverlay";
import { headingIssue } from "@/compass/compassIssues";
import { useT } from "@/i18n";
import type { CompassInterferenceState } from "@/sensors/useCompassInterference";
import { StatusBanner } from "@/ui/status/StatusBanner";
import { InterferenceBanner } from "./InterferenceBanner";
import type { useGuessSignal } from "./useGuessSignal";

interface Props {
  interference: CompassInterferenceState;
  /**
   * `isTooPoor` only chooses the text of the signal banner; without `isWeak` that banner stays
   * away.
   */
  signal: ReturnType<typeof useGuessSignal>;
  /** The name of a country that can't be guessed from here. */
  outOfPlay: string | null;
}

/** Warnings that the aim is unreliable. */
export function AimBanners({ interference, signal, outOfPlay }: Props) {
  const t = useT();
  const [isCalibrating, setCalibrating] = useState(false);
  // `active` is passed on as a prop instead of deciding here whether the banner is rendered, so
  // the banner stays mounted and can linger after the issue ends.
  const { active, message, accessibilityLabel, onPress } = headingIssue(interference, t, () =>
    setCalibrating(true),
  );
  return (
    <>
      <InterferenceBanner
        visible={active}
        message={message}
        accessibilityLabel={accessibilityLabel}
        onPress={onPress}
      />
      {signal.isWeak && (
        <StatusBanner
          severity="warning"
          icon="satellite-dish"
          message={t(signal.isTooPoor ? "gameMode.gpsTooClose" : "gameMode.weakGpsNear")}
        />
      )}
      {outOfPlay !== null && (
        <StatusBanner
          severity="warning"
          icon="earth-americas"
          message={t("guess.outOfPlay", { name: outOfPlay })}
        />
      )}
      <CalibrationOverlay visible={isCalibrating} onDismiss={() => setCalibrating(false)} />
    </>
  );
}
