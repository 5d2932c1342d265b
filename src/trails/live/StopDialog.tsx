/*
 * Asks whether to end the recording, with a message that depends on what there is to keep.
 */
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { useRecordedLine } from "@/trails/recording/useRecordedLength";
import { DialogWindow } from "@/ui/dialog/DialogWindow";

interface Props {
  visible: boolean;
  onClose: () => void;
}

export function StopDialog({ visible, onClose }: Props) {
  const t = useT();
  const stop = useAppStore((state) => state.stopTrailRecording);
  const storageFails = useAppStore((state) => state.storageFails);
  // A single point makes no line, so below two points the text for an empty trail is shown, even
  // when storage fails.
  const hasTrail = useRecordedLine().length >= 2;
  const message = storageFails ? "trail.notKept" : "trail.stopDialogMessage";
  return (
    <DialogWindow
      visible={visible}
      onDismiss={onClose}
      icon="circle-stop"
      title={t("trail.stopDialogTitle")}
      message={t(hasTrail ? message : "trail.stopDialogEmpty")}
      stackActions
      actions={[
        { label: t("trail.keepRecording"), onPress: onClose },
        {
          label: t("trail.stopRecording"),
          // Closes the dialog first, because ending the recording can make the screen around it go
          // back.
          onPress() {
            onClose();
            stop();
          },
        },
      ]}
    />
  );
}
