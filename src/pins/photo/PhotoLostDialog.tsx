import { useT } from "@/i18n";
import { DialogWindow } from "@/ui/dialog/DialogWindow";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

/** Says that a pin was saved, but without the photo that was chosen. */
export function PhotoLostDialog({ visible, onDismiss }: Props) {
  const t = useT();
  return (
    <DialogWindow
      visible={visible}
      onDismiss={onDismiss}
      icon="image"
      title={t("home.photoNotSaved")}
      actions={[{ label: t("common.ok"), onPress: onDismiss }]}
    />
  );
}
