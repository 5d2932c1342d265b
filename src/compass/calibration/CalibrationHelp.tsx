import { useT } from "@/i18n";
import { DialogWindow } from "@/ui/dialog/DialogWindow";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

/** How to move the phone so that its compass finds north again. */
export function CalibrationHelp({ visible, onDismiss }: Props) {
  const t = useT();
  return (
    <DialogWindow
      visible={visible}
      onDismiss={onDismiss}
      icon="compass"
      title={t("compass.calibrateTitle")}
      message={t("compass.calibrateDescription")}
      actions={[{ label: t("compass.calibrateDone"), onPress: onDismiss }]}
    />
  );
}
