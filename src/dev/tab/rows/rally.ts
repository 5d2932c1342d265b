import type { ComponentType } from "react";
import { RALLY_BASELINE_SWEEP_MS, RALLY_UPDATE_PROFILES } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import type { LiveRowProps, SettingsGroup } from "@/ui/settings/settingRows";
import { action } from "./actionRows";
import { chips, english, toggle } from "./rowKinds";
import { DeliveryLogRow, LocationServiceRow, PublishLogRow } from "./statusRows";

/** Only in development builds, since the token grants access to the account. */
const TokenRow: ComponentType<LiveRowProps> | null = __DEV__
  ? require("./TokenRow").TokenRow
  : null;

export const RALLY: SettingsGroup = {
  sectionKey: "rally",
  label: english("Rally"),
  icon: "users",
  rows: [
    chips({
      field: "rallyUpdateMode",
      icon: "satellite-dish",
      label: "Rally Update Frequency",
      subtitle: english(
        "Both are High accuracy — only the cadence differs. Applies live while sharing.",
      ),
      options: ["normal", "boost"],
      text: (mode) => RALLY_UPDATE_PROFILES[mode].label,
    }),
    chips({
      field: "devRallyNormalIntervalMs",
      icon: "stopwatch",
      label: "Rally Baseline Interval",
      subtitle: english(
        "What we ASK Android for. Read the delivery log's gaps to see what we actually get.",
      ),
      options: RALLY_BASELINE_SWEEP_MS,
      text: (intervalMs) => `${Math.round(intervalMs / 60_000)} min`,
    }),
    { label: english("Location Service"), Live: LocationServiceRow },
    { label: english("Rally Publish Log"), Live: PublishLogRow },
    ...(TokenRow ? [{ label: english("Copy ID Token"), Live: TokenRow }] : []),
    { label: english("Location Delivery Log"), Live: DeliveryLogRow },
    toggle(
      "devShowRallyBoost",
      "bolt",
      "Rally Boost Indicators",
      "Banner on navigate (requested/confirmed) + on Rally when boosted",
    ),
    action({
      icon: "circle-question",
      label: 'Reset "What is a Rally?"',
      subtitle: ({ hasDismissedRallyIntro }) =>
        hasDismissedRallyIntro
          ? "Dismissed · tap to bring the intro card back"
          : "Already showing on the Rally sheet",
      onPress: () => useAppStore.getState().setHasDismissedRallyIntro(false),
    }),
    toggle(
      "devRallyStationaryBackoff",
      "battery-half",
      "Rally: coarse fixes when parked",
      "After 15 min still, drop GPS for WiFi/cell positioning. Same publish cadence. Watch the log for a delivery gap",
    ),
    toggle(
      "devRallyPauseWhenStill",
      "circle-pause",
      "Rally: let iOS pause GPS when still",
      "iOS only. Measured 4.9%/h vs 0.47%/h idle — this is iOS's only duty-cycle control. May stay silent until the phone moves again",
    ),
    toggle(
      "devRallyMemberDebug",
      "bug",
      "Rally: member debug details",
      "Tap a person in the roster: their sheet shows Pellmora version, platform, fix accuracy, write lag and the wake push outcome. Off ships it hidden",
    ),
  ],
};
