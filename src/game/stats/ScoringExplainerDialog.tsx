import { useT } from "@/i18n";
import { M3Dialog } from "@/ui/dialog/M3Dialog";
import { ScoringRules } from "./ScoringRules";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

export function ScoringExplainerDialog({ visible, onDismiss }: Props) {
  const t = useT();
  return (
    <M3Dialog
      visible={visible}
      onDismiss={onDismiss}
      icon="circle-info"
      title={t("scoringHelp.title")}
      message={<ScoringRules />}
      actions={[{ label: t("scoringHelp.gotIt"), onPress: onDismiss }]}
    />
  );
}
