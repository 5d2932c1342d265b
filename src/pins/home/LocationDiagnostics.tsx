/*
 * Shows in a dialog why the location is unavailable. The text is built from two store values in
 * each render, so it follows a new check even while the dialog is open. The caller decides when it
 * is visible.
 */
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { DialogWindow } from "@/ui/dialog/DialogWindow";
import { diagnosticsText } from "./locationStatus";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

/** Details of the last location permission check. */
export function LocationDiagnostics({ visible, onDismiss }: Props) {
  const t = useT();
  const reason = useAppStore((state) => state.locationUnavailableReason);
  const diag = useAppStore((state) => state.locationProbeDiag);
  return (
    <DialogWindow
      visible={visible}
      onDismiss={onDismiss}
      title={t("home.diagTitle")}
      message={diagnosticsText(reason, diag, t)}
      actions={[{ label: t("common.ok"), onPress: onDismiss }]}
    />
  );
}
