/*
 * Tells the player, in a dialog with a single button, which of the two obstacles stops a guess.
 */
import { useT } from "@/i18n";
import { DialogWindow } from "@/ui/dialog/DialogWindow";
import { useUnits } from "@/ui/useUnits";
import { GUESS_MIN_DISTANCE_M, type Obstacle } from "./targets";

interface Props {
  obstacle: Obstacle | null;
  onDismiss: () => void;
}

/** Explains why a target can't be guessed now. */
export function ObstacleDialog({ obstacle, onDismiss }: Props) {
  const t = useT();
  const units = useUnits();
  // Anything but "tooClose" takes the already-played texts, null included, but then the dialog is
  // not visible. The distance shown comes from the same constant that obstacleTo tests.
  const isNear = obstacle === "tooClose";
  return (
    <DialogWindow
      visible={obstacle !== null}
      onDismiss={onDismiss}
      icon={isNear ? "bullseye" : "check"}
      title={t(isNear ? "gameMode.tooCloseTitle" : "guess.alreadyPlayedTitle")}
      message={
        isNear
          ? t("gameMode.guessTooClose", { distance: units.distance(GUESS_MIN_DISTANCE_M, true) })
          : t("guess.alreadyPlayedBody")
      }
      actions={[{ label: t("common.gotIt"), onPress: onDismiss }]}
    />
  );
}
