import type { SettingsGroup } from "@/ui/settings/settingRows";
import { RESETS } from "./resets";
import { english, toggle } from "./rowKinds";

export const DATA: SettingsGroup = {
  label: english("Data & Reset"),
  rows: [
    ...RESETS,
    toggle(
      "devShowMockData",
      "map-location-dot",
      "Show Mock Data",
      "Display demo pins instead of real data",
    ),
    toggle(
      "devStoreScreenshots",
      "camera",
      "Store Screenshots",
      "Adds a Store Screenshots section to the bottom of Settings, one row per shot. Each stages the real screen with fixed GPS, heading and clock so it can be captured once per language",
    ),
  ],
};
