/*
 * Shows a translated notice whose single button calls the same `onDismiss` as the dialog's other
 * ways of closing, so the owner needs just one handler.
 */
import { useT } from "@/i18n";
import { DialogWindow } from "./DialogWindow";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

export function BetaTesterDialog({ visible, onDismiss }: Props) {
  const t = useT();
  return (
    <DialogWindow
      visible={visible}
      onDismiss={onDismiss}
      icon="flask"
      textAlign="left"
      title={t("beta.dialogTitle")}
      message={t("beta.dialogMessage")}
      actions={[{ label: t("common.gotIt"), onPress: onDismiss }]}
    />
  );
}
