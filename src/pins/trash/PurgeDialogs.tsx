/*
 * Asks for confirmation before trashed pins are deleted for good, with one dialog for a single pin
 * and one for the whole trash. `purging` decides which of them is visible, and null hides both.
 * The caller owns that value: confirming, cancelling and dismissing all end in onDone.
 */
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { TrashedPin } from "@/store/types";
import { DialogWindow } from "@/ui/dialog/DialogWindow";

interface Props {
  /** One pin, or "all". */
  purging: TrashedPin | "all" | null;
  /**
   * Has to set `purging` back to null, as nothing else hides the dialog.
   */
  onDone: () => void;
}

/** Confirmation before a permanent deletion. */
export function PurgeDialogs({ purging, onDone }: Props) {
  const t = useT();
  // Read from the store, so the message follows the trash if its size changes while the dialog is
  // open.
  const count = useAppStore((state) => state.trashedPins.length);
  const pin = purging === "all" ? null : purging;
  const cancel = { label: t("common.cancel"), onPress: onDone };
  return (
    <>
      <DialogWindow
        visible={pin !== null}
        onDismiss={onDone}
        icon="trash-can"
        textAlign="left"
        title={t("groups.deleteForeverTitle")}
        message={t("groups.deleteForeverMessage", { name: pin?.name })}
        actions={[
          cancel,
          {
            label: t("groups.deleteForever"),
            destructive: true,
            onPress() {
              // Without a pin nothing is purged, but onDone is still called.
              if (pin) useAppStore.getState().purgePin(pin.id);
              onDone();
            },
          },
        ]}
      />
      <DialogWindow
        visible={purging === "all"}
        onDismiss={onDone}
        icon="trash-can"
        textAlign="left"
        title={t("groups.emptyTrashTitle")}
        message={t("groups.emptyTrashMessage", { count })}
        actions={[
          cancel,
          {
            label: t("groups.emptyTrash"),
            destructive: true,
            onPress() {
              useAppStore.getState().emptyTrash();
              onDone();
            },
          },
        ]}
      />
    </>
  );
}
