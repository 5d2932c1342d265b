import type { TextKey, Translate } from "@/i18n";
import type { LocationProbeDiag, LocationUnavailableReason } from "@/store/types";

const MESSAGES: Record<LocationUnavailableReason, TextKey> = {
  denied: "home.gpsDenied",
  servicesDisabled: "home.gpsServicesOff",
  coarse: "home.gpsCoarse",
  error: "home.gpsError",
};

export function locationProblem(reason: LocationUnavailableReason | null): TextKey {
  return MESSAGES[reason ?? "denied"];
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
