import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { DialogWindow } from "@/ui/dialog/DialogWindow";

interface Props {
  visible: boolean;
  onClose: () => void;
}

export function StopDialog({ visible, onClose }: Props) {
  const t = useT();
  const stop = useAppStore((state) => state.stopTrailRecording);
  return (
    <DialogWindow
      visible={visible}
      onDismiss={onClose}
      icon="circle-stop"
      title={t("trail.stopDialogTitle")}
      message={t("trail.stopDialogMessage")}
      stackActions
      actions={[
        { label: t("trail.keepRecording"), onPress: onClose },
        {
          label: t("trail.stopRecording"),
          onPress() {
            onClose();
            stop();
          },
        },
      ]}
    />
  );
}
