import type { SettingsGroup } from "@/ui/settings/settingRows";
import { english, toggle } from "./rowKinds";

/** States that are hard to produce at a desk. */
export const SIMULATED: SettingsGroup = {
  sectionKey: "simulated",
  label: english("Simulated State"),
  icon: "flask",
  rows: [
    toggle(
      "devForcePoorGps",
      "triangle-exclamation",
      "Force Poor GPS Warning",
      "Always show weak signal banner",
    ),
    toggle(
      "devForceLocationLockFailed",
      "satellite-dish",
      "Force GPS Lock-Failed Banner",
      'Always show the amber "acquiring GPS" banner on home',
    ),
    toggle(
      "devForceLocationDenied",
      "location-crosshairs",
      "Force Location Denied Banner",
      "Always show the red location-disabled banner on home",
    ),
    toggle(
      "devForceArrival",
      "location-dot",
      "Force Arrival State",
      "Simulate arriving at a pin. The only way to see this state — the shipped endgame is the terminal dot, so navigate never enters it on its own",
    ),
    toggle(
      "devForceGpsAcquiring",
      "earth-americas",
      "Force GPS Acquiring",
      "Hold the acquiring signal screen",
    ),
    toggle("devForceEtaArr", "clock", "Force ETA / ARR", "Pin readout to 13 m / 10:09 PM"),
    toggle(
      "devForceCompassInterference",
      "magnet",
      "Force Compass Interference",
      "Always show the magnetic interference chip",
    ),
    toggle(
      "devForceCompassUnavailable",
      "ban",
      "Force Compass Unavailable",
      'Show the "sensors unavailable" banner as if this device had no compass',
    ),
    toggle(
      "devWeatherPreview",
      "cloud-sun",
      "Force Offline Weather Card",
      "Show the pin sheet's weather strip in its offline state · needs Show Weather Conditions on",
    ),
    toggle(
      "devMockWeatherAlert",
      "cloud-bolt",
      "Mock Weather Alert",
      "Stage a fake Severe Thunderstorm Warning on the Map tab · needs Weather on",
    ),
    toggle(
      "devSimulateBudgetDevice",
      "satellite-dish",
      "Simulate Budget Device",
      "Single-band GPS · weak compass (A-series)",
    ),
  ],
};

/** Switches that show first-use explanations every time. */
export const COACH_MARKS: SettingsGroup = {
  sectionKey: "coachMarks",
  label: english("Coach Marks"),
  icon: "bullhorn",
  rows: [
    toggle(
      "devForcePinMarkersCoach",
      "bullhorn",
      "Force Pin Markers Coach",
      "Always show the first-visit pin markers banner on compass",
    ),
    toggle(
      "devForceArcCoach",
      "location-crosshairs",
      "Force Arc Coach",
      "Show the uncertainty-arc explainer whenever the arc is visible",
    ),
    toggle(
      "devForceMagnetNotice",
      "magnet",
      "Force Magnet Notice",
      "Show the first-navigation compass-accuracy modal every time",
    ),
  ],
};
