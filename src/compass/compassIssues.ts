import type { Translate } from "@/i18n";
import { allowRotation } from "@/sensors/followRotation";
import { FLICKER_SETTLE_MS } from "@/ui/status/useCollapsibleStatus";
import type { StatusIssue } from "@/ui/status/StatusIssue";

interface ShownInterference {
  showInterference: boolean;
  showFieldChanged: boolean;
  showNeedsCalibration: boolean;
}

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

function worstOf(shown: ShownInterference) {
  if (shown.showInterference) return DISTURBANCES.interference;
  return shown.showFieldChanged ? DISTURBANCES.fieldChanged : DISTURBANCES.needsCalibration;
}

/** The compass points somewhere, but perhaps not where it says. */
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

/** The browser lets nobody use the compass before its user has said so, in a press. */
export function permissionIssue(active: boolean, t: Translate): StatusIssue {
  return {
    key: "compassPermission",
    active,
    severity: "warning",
    message: t("compass.motionAccessNeeded"),
    accessibilityLabel: t("a11y.compass.permissionBanner"),
    pillIcon: "compass",
    onPress: () => void allowRotation(),
  };
}

/** This device has no compass. */
export function sensorsIssue(active: boolean, t: Translate): StatusIssue {
  return {
    key: "sensors",
    active,
    severity: "critical",
    message: t("compass.sensorsUnavailable"),
    icon: "triangle-exclamation",
    pillIcon: "compass",
  };
}
