import { BEARING_MODE_ICON } from "@/game/settings/bearingModeIcon";
import { useAppStore } from "@/store/appStore";
import { FaIcon } from "@/ui/icons/FaIcon";
import type { SettingsGroup } from "@/ui/settings/settingRows";

function ScoringIcon({ color }: { color: string }) {
  const model = useAppStore((state) => state.guessBearingModel);
  return <FaIcon name={BEARING_MODE_ICON[model]} size={20} color={color} solid />;
}

export const GUESS: SettingsGroup = {
  label: "gameMode.title",
  searchTerms: "guess challenge",
  rows: [
    {
      label: "gameMode.title",
      subtitle: ({ gameModeEnabled }, t) =>
        t(gameModeEnabled ? "gameMode.statusOn" : "gameMode.statusOff"),
      icon: "bullseye",
      iconStyle: "solid",
      opens: "/game-mode",
      isNew: ({ hasSeenGameMode }) => !hasSeenGameMode,
    },
    {
      label: "settings.scoring",
      subtitle: ({ guessBearingModel }, t) =>
        t(guessBearingModel === "flat" ? "gameMode.bearingRuleFlat" : "gameMode.bearingRuleGlobe"),
      iconNode: (color) => <ScoringIcon color={color} />,
      opens: "/scoring",
      isShown: ({ gameModeEnabled }) => gameModeEnabled,
    },
  ],
};
