/*
 * Shows a warning while a pin has just been marked and the store reports failing storage, with
 * another title if the storage is lost.
 */
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { DialogWindow } from "@/ui/dialog/DialogWindow";

interface Props {
  /**
   * PellmoraFab resets this once whenStored resolves, so later errors don't open the dialog.
   */
  hasMarked: boolean;
  onDismiss: () => void;
}

/** Says that the new pin couldn't be stored, on tabs without a storage banner. */
export function NotKeptDialog({ hasMarked, onDismiss }: Props) {
  const t = useT();
  const storageFails = useAppStore((state) => state.storageFails);
  const storageLost = useAppStore((state) => state.storageLost);
  return (
    <DialogWindow
      visible={hasMarked && storageFails}
      onDismiss={onDismiss}
      icon="triangle-exclamation"
      title={storageLost ? t("home.noneKept") : t("home.notKept")}
      actions={[{ label: t("common.ok"), onPress: onDismiss }]}
    />
  );
}
