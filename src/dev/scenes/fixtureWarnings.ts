/*
 * Compares the developer's current settings with what a fixture requires and returns the
 * mismatches as readable lines, the forced ETA first. An empty list means that nothing was found.
 */
import type { ScreenshotFixture } from "@/store/staged";

/** Warnings about settings that would show in a fixture's screenshot. */
export function screenshotFixtureWarnings(
  { requires }: ScreenshotFixture,
  preciseDistance: boolean,
  devForceEtaArr: boolean,
): string[] {
  const warnings: string[] = [];
  if (devForceEtaArr) {
    warnings.push(
      'Force ETA/ARR is ON · the readout will show hardcoded English "13 min" / "10:09 PM"',
    );
  }
  const { preciseDistances } = requires;
  // A fixture that leaves the requirement undefined accepts either setting. Otherwise the text
  // follows the current setting, not the wanted one.
  if (preciseDistances !== undefined && preciseDistances !== preciseDistance) {
    warnings.push(
      preciseDistance
        ? "Precise distances is ON · distances stay in ft/m and never roll up to mi/km"
        : "Precise distances is OFF · this shot expects base units",
    );
  }
  return warnings;
}
