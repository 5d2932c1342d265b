/*
 * Turns three warning flags of the compass into a single status issue. When several are set, the
 * strongest one supplies the texts and the level.
 */
import type { Translate } from "@/i18n";
import type { StatusIssue } from "@/ui/status/StatusIssue";
import { FLICKER_SETTLE_MS } from "@/ui/status/useCollapsibleStatus";

interface ShownInterference {
  showInterference: boolean;
  showFieldChanged: boolean;
  showNeedsCalibration: boolean;
}

/**
 * A higher level is a worse disturbance. The order of the checks in `worstOf` has to agree with
 * these levels.
 */
const DISTURBANCES = {
  interference: {
    level: 2,
    messageKey: "compass.interference",
    spokenKey: "a11y.compass.interferenceBanner",
  },
  fieldChanged: {
    level: 1,
    messageKey: "compass.fieldChanged",
    spokenKey: "a11y.compass.fieldChangedBanner",
  },
  needsCalibration: {
    level: 0,
    messageKey: "compass.needsCalibration",
    spokenKey: "a11y.compass.calibrationBanner",
  },
} as const;

/**
 * With both interference and a changed field, interference wins with level 2. If no flag is set,
 * the calibration entry is returned as a filler, and the issue is then marked inactive by its
 * `active` field.
 */
function worstOf(shown: ShownInterference) {
  if (shown.showInterference) return DISTURBANCES.interference;
  return shown.showFieldChanged ? DISTURBANCES.fieldChanged : DISTURBANCES.needsCalibration;
}

/** The status issue of a compass that is disturbed or needs calibration. */
export function headingIssue(
  shown: ShownInterference,
  t: Translate,
  onPress: () => void,
): StatusIssue {
  const { level, messageKey, spokenKey } = worstOf(shown);
  return {
    key: "heading",
    active: shown.showInterference || shown.showFieldChanged || shown.showNeedsCalibration,
    severity: "warning",
    message: t(messageKey),
    accessibilityLabel: t(spokenKey),
    pillIcon: "compass",
    level,
    settleMs: FLICKER_SETTLE_MS,
    onPress,
  };
}
