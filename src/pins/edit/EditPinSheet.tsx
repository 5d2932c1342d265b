/*
 * Shows the edit form in a bottom sheet while a pin is given, and keeps that pin's id in the app
 * store for the same time.
 */
import { type ComponentProps, useEffect } from "react";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { useLastShown } from "@/ui/useLastShown";
import { EditPinForm } from "./EditPinForm";

interface Props extends Omit<ComponentProps<typeof EditPinForm>, "pin" | "open" | "onCancel"> {
  /** The pin to edit; null closes the sheet. */
  pin: Pin | null;
  onClose: () => void;
}

/** Sheet for editing a saved pin. Each opening starts with a fresh form. */
export function EditPinSheet({ pin, onClose, ...form }: Props) {
  const t = useT();
  // The form needs a pin to render during the closing animation, when the prop is already null.
  const shown = useLastShown(pin);
  const editedId = pin?.id ?? null;
  // Depends on the id rather than the pin object, so an update of the same pin doesn't clear and
  // set it again.
  useEffect(() => {
    if (editedId === null) return;
    const { setEditedPinId } = useAppStore.getState();
    setEditedPinId(editedId);
    return () => setEditedPinId(null);
  }, [editedId]);
  return (
    <BottomSheet
      visible={pin !== null}
      onClose={onClose}
      accessibilityLabel={t("a11y.sheet.editPin")}
    >
      {shown && (
        <EditPinForm key={shown.id} pin={shown} open={pin !== null} onCancel={onClose} {...form} />
      )}
    </BottomSheet>
  );
}
