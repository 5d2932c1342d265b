/*
 * Shows a dialog in a modal and keeps it mounted for a while after it is hidden, so that its exit
 * animation can play.
 */
import { useEffect, useState } from "react";
import { Modal } from "react-native";
import { useT } from "@/i18n";
import { M3_DIALOG_EXIT_MS, M3Dialog } from "./M3Dialog";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

export function BetaTesterDialog({ visible, onDismiss }: Props) {
  const t = useT();
  const [mounted, setMounted] = useState(visible);
  // Setting state during render makes React render again at once; the check of `mounted` keeps
  // this from looping.
  if (visible && !mounted) setMounted(true);
  useEffect(() => {
    // If the dialog is shown again before the time is up, the cleanup cancels the pending unmount.
    if (visible) return;
    const timer = setTimeout(() => setMounted(false), M3_DIALOG_EXIT_MS);
    return () => clearTimeout(timer);
  }, [visible]);
  if (!mounted) return null;
  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent onRequestClose={onDismiss}>
      <M3Dialog
        visible={visible}
        onDismiss={onDismiss}
        icon="flask"
        textAlign="left"
        title={t("beta.dialogTitle")}
        message={t("beta.dialogMessage")}
        actions={[{ label: t("common.gotIt"), onPress: onDismiss }]}
      />
    </Modal>
  );
}
