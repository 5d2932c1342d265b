import { buildAllTrailsReport, buildPointDump } from "@/dev/capture/reports";
import { buildStepDiagnostics } from "@/dev/capture/stepReport";
import type { SettingsGroup } from "@/ui/settings/settingRows";
import { report } from "./actionRows";
import { actualSpacing } from "./actualSpacing";
import { chips, english, toggle } from "./rowKinds";

export const TRAILS: SettingsGroup = {
  sectionKey: "trails",
  label: english("Trail Recording"),
  icon: "route",
  rows: [
    toggle(
      "devShowTrailPointRings",
      "bullseye",
      "Capture Gate Debug",
      "Ring each trail point at its accuracy, and show moved/needed on the recording screen",
    ),
    toggle(
      "devMapFullHud",
      "map-location-dot",
      "Full HUD on Trail Map",
      "Map view also shows the distance readout, GPS dots and all warning banners (arrow view always does)",
    ),
    chips({
      field: "trailIntervalM",
      icon: "route",
      label: "Min point spacing",
      subtitle: actualSpacing,
      options: [3, 5, 10, 25, 50],
      text: (distanceM) => `${distanceM}m`,
    }),
    chips({
      field: "trailStartThresholdM",
      icon: "circle-dot",
      label: "Anchor to pin within",
      subtitle: english(
        "Starting a recording this close to an existing pin anchors the trail to it instead of creating a new one",
      ),
      options: [25, 50, 100],
      text: (distanceM) => `${distanceM}m`,
    }),
    report({
      icon: "stethoscope",
      label: "Copy Trail Diagnostics",
      subtitle: ({ trails }) => {
        const count = Object.keys(trails).length;
        if (count === 0) return "Live recording state + saved trails";
        return `Live state + ${count} saved trail${count === 1 ? "" : "s"}`;
      },
      build: buildAllTrailsReport,
    }),
    report({
      icon: "list-ol",
      label: "Copy Trail Points",
      subtitle: english("Every point of the live recording, or the most recent trail"),
      build: buildPointDump,
    }),
    report({
      icon: "shoe-prints",
      label: "Copy Step Diagnostics",
      subtitle: english("Permissions, subscription, and live step reads for recent trails"),
      build: buildStepDiagnostics,
    }),
  ],
};
