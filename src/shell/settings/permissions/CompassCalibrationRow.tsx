/*
 * Settings row that turns two sensor readings into a subtitle and a glyph, and opens the
 * calibration overlay when pressed. Both sensor hooks take the focus state, and calibrationStatus
 * merges their results into one state on each render.
 */
import { useIsFocused } from "expo-router/react-navigation";
import { useT } from "@/i18n";
import { useCompassAccuracy } from "@/sensors/useCompassAccuracy";
import { useMagneticInterference } from "@/sensors/useMagneticInterference";
import { openCalibration } from "@/shell/settings/SettingsOverlays";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { calibrationStatus } from "./calibrationStatus";
import { StatusGlyph } from "./StatusGlyph";

/** Calibration state of the compass. Its sensors run only while the screen has focus. */
export function CompassCalibrationRow({ label, position }: LiveRowProps) {
  const t = useT();
  const isFocused = useIsFocused();
  const accuracy = useCompassAccuracy(isFocused);
  const isInterfered = useMagneticInterference(isFocused);
  // The status is null until an accuracy arrives, so the row then has a subtitle but no glyph at
  // its end.
  const { subtitle, status } = calibrationStatus(accuracy, isInterfered);
  return (
    <SettingsRow
      label={label}
      subtitle={t(subtitle)}
      icon="infinity"
      iconStyle="solid"
      position={position}
      trailingNode={status && <StatusGlyph status={status} />}
      onPress={openCalibration}
    />
  );
}
