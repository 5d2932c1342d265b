/*
 * Turns what is known about location access into text: a short message for a problem, and a report
 * of the permission check with one value per line. Both functions get the translator as an
 * argument, so they are plain functions that can be called outside of components.
 */
import type { TextKey, Translate } from "@/i18n";
import { deniedHelp } from "@/location/locationErrors";
import { HAS_APP_SETTINGS } from "@/platform/links";
import type { LocationProbeDiag, LocationUnavailableReason } from "@/store/types";

/**
 * The Record type makes the compiler demand a message for each reason that is added to the union.
 */
const MESSAGES: Record<LocationUnavailableReason, TextKey> = {
  denied: "home.gpsDenied",
  servicesDisabled: "home.gpsServicesOff",
  coarse: "home.gpsCoarse",
  error: "home.gpsError",
};

export function locationProblem(reason: LocationUnavailableReason | null, t: Translate): string {
  // Null falls back to the text for "denied", so callers get a string even while there is no
  // problem. They have to decide themselves whether to show it.
  const problem = reason ?? "denied";
  // Browsers have no settings page to open, so the text says where to look.
  return problem === "denied" && !HAS_APP_SETTINGS
    ? `${t("navigate.error.deniedTitle")}. ${t(deniedHelp())}`
    : t(MESSAGES[problem]);
}

/** Details of the permission check, for a screenshot sent to support. */
export function diagnosticsText(
  reason: LocationUnavailableReason | null,
  diag: LocationProbeDiag | null,
  t: Translate,
): string {
  if (!diag) return t("home.diagNoData");
  const requested = `${diag.requested} · result ${diag.requestedStatus ?? "none"}`;
  // The labels are fixed English, and only the closing line is translated. The empty string puts a
  // blank line before it.
  return [
    `reason: ${reason ?? "none"}`,
    `servicesEnabled: ${diag.servicesEnabled}`,
    `rawStatus: ${diag.rawStatus}`,
    `canAskAgain: ${diag.canAskAgain}`,
    `requested: ${requested}`,
    `groundTruthFix: ${diag.groundTruthFix}`,
    `coarseLocation: ${diag.coarseLocation}`,
    "",
    t("home.diagScreenshot"),
  ].join("\n");
}
