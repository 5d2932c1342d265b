/*
 * Describes the group for the guessing game: one row opens its main screen, the other its scoring
 * rule. The scoring row appears only while the game mode is on.
 */
import { BEARING_MODE_ICON } from "@/game/settings/bearingModel";
import { StateIcon } from "@/shell/settings/StateIcon";
import type { SettingsGroup } from "@/ui/settings/settingRows";

export const GUESS: SettingsGroup = {
  sectionKey: "guess",
  label: "gameMode.title",
  icon: "bullseye",
  keywords: "guess challenge",
  rows: [
    {
      label: "gameMode.title",
      subtitle: ({ gameModeEnabled }, t) =>
        t(gameModeEnabled ? "gameMode.statusOn" : "gameMode.statusOff"),
      icon: "bullseye",
      iconStyle: "solid",
      opens: "/game-mode",
      // The dot stays until `hasSeenGameMode` is set, whether or not the mode is on.
      showDot: ({ hasSeenGameMode }) => !hasSeenGameMode,
    },
    {
      label: "settings.scoring",
      // Only "flat" has its own text; another model reads as globe. The icon looks its glyph up in
      // `BEARING_MODE_ICON` instead, which needs an entry for each model.
      subtitle: ({ guessBearingModel }, t) =>
        t(guessBearingModel === "flat" ? "gameMode.bearingRuleFlat" : "gameMode.bearingRuleGlobe"),
      iconNode: (color) => (
        <StateIcon
          color={color}
          glyphOf={({ guessBearingModel }) => BEARING_MODE_ICON[guessBearingModel]}
        />
      ),
      opens: "/scoring",
      isShown: ({ gameModeEnabled }) => gameModeEnabled,
    },
  ],
};
