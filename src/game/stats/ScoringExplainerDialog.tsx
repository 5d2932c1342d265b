/*
 * The scoring help as a dialog. The caller owns visible and must clear it in onDismiss, which
 * serves both the button and the window's own dismissal.
 */
import { useT } from "@/i18n";
import { DialogWindow } from "@/ui/dialog/DialogWindow";
import { ScoringRules } from "./ScoringRules";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

export function ScoringExplainerDialog({ visible, onDismiss }: Props) {
  const t = useT();
  return (
    <DialogWindow
      visible={visible}
      onDismiss={onDismiss}
      icon="circle-info"
      title={t("scoringHelp.title")}
      message={<ScoringRules />}
      actions={[{ label: t("scoringHelp.gotIt"), onPress: onDismiss }]}
    />
  );
}
