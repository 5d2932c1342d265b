import type { SettingsGroup } from "@/ui/settings/settingRows";
import { english, toggle } from "./rowKinds";
import { ScreenshotIconsRow } from "./ScreenshotIconsRow";

export const TOOLS: SettingsGroup = {
  sectionKey: "tools",
  label: english("Tools"),
  icon: "screwdriver-wrench",
  rows: [
    {
      icon: "wave-square",
      iconStyle: "solid",
      label: english("Haptics Playground"),
      subtitle: english("Audition every available haptic effect"),
      opens: "/haptics-playground",
    },
    {
      icon: "route",
      iconStyle: "solid",
      label: english("GPS Record & Replay"),
      subtitle({ devGpsRecording, devGpsReplayFile }) {
        if (devGpsRecording) return "Recording";
        return devGpsReplayFile ? "Replaying a recording" : "Record a drive, replay it at a desk";
      },
      showDot: ({ devGpsRecording, devGpsReplayFile }) =>
        devGpsRecording || devGpsReplayFile !== null,
      opens: "/gps-logs",
    },
    toggle(
      "devGpsKillSwitch",
      "power-off",
      "GPS Kill Switch",
      "Stop ALL location: the app-wide watcher, the background trail/Rally service, and one-shot fixes. Radio stays off and the last fix is left on screen. Resets to off on relaunch",
    ),
    { label: english("Show Screenshot Icons"), Live: ScreenshotIconsRow },
    toggle(
      "devShowGpsDebug",
      "gauge-high",
      "GPS Debug Overlay",
      "Show accuracy, heading, and signal info",
    ),
    toggle(
      "devVisualizeApproach",
      "circle-dot",
      "Visualize Approach",
      "Map view rings your live GPS uncertainty (blue) and the pin's save-time uncertainty (red) at their real radii — the two terms the arrival zone is built from",
    ),
    toggle(
      "devApproachSim",
      "sliders",
      "Approach Phase Visualizer",
      "Replaces the measured distance on Navigate with a 0–50m slider, so the phase transitions can be walked through at a desk",
    ),
    toggle(
      "devShowGpsPulse",
      "satellite-dish",
      "GPS Pulse Indicator",
      "Flash a red dot on every GPS sample",
    ),
    toggle(
      "devShowMagneticStrength",
      "wave-square",
      "Show Magnetic Strength",
      "Overlay live field magnitude (µT) on compass. Earth: 25–65.",
    ),
    toggle(
      "devVerboseLogging",
      "file-lines",
      "Verbose Logging",
      "Write GPS, sensor, lifecycle, render and event-loop stall lines to the console",
    ),
    toggle(
      "devForceFrameLoop",
      "gauge-high",
      "Force Frame Loop",
      "Keep the display thread's frame loop running on the compass, to measure what it costs",
    ),
  ],
};
