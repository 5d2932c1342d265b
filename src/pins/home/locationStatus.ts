import type { TextKey, Translate } from "@/i18n";
import { deniedHelp } from "@/location/deniedHelp";
import { HAS_APP_SETTINGS } from "@/platform/links";
import type { LocationProbeDiag, LocationUnavailableReason } from "@/store/types";

const MESSAGES: Record<LocationUnavailableReason, TextKey> = {
  denied: "home.gpsDenied",
  servicesDisabled: "home.gpsServicesOff",
  coarse: "home.gpsCoarse",
  error: "home.gpsError",
};

export function locationProblem(reason: LocationUnavailableReason | null, t: Translate): string {
  const problem = reason ?? "denied";
  // A browser has no settings that the app could open: it says where they are.
  return problem === "denied" && !HAS_APP_SETTINGS
    ? `${t("navigate.error.deniedTitle")}. ${t(deniedHelp())}`
    : t(MESSAGES[problem]);
}

/** How the app came to think that it may not know the position, for a screenshot to the makers. */
export function diagnosticsText(
  reason: LocationUnavailableReason | null,
  diag: LocationProbeDiag | null,
  t: Translate,
): string {
  if (!diag) return t("home.diagNoData");
  const requested = `${diag.requested} · result ${diag.requestedStatus ?? "none"}`;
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
