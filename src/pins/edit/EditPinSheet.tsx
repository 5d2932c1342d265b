import { type ComponentProps, useEffect, useState } from "react";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { EditPinForm } from "./EditPinForm";

interface Props extends Omit<ComponentProps<typeof EditPinForm>, "pin" | "onCancel"> {
  /** The sheet is open exactly while there is one. */
  pin: Pin | null;
  onClose: () => void;
}

/** Changes a saved pin. The form begins anew at each opening and for each other pin. */
export function EditPinSheet({ pin, onClose, ...form }: Props) {
  const t = useT();
  const visible = pin !== null;
  // Kept while the sheet slides out.
  const [shown, setShown] = useState(pin);
  const [opening, setOpening] = useState(0);
  const [wasVisible, setWasVisible] = useState(visible);
  if (pin && pin !== shown) setShown(pin);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setOpening(opening + 1);
  }
  const editedId = pin?.id ?? null;
  useEffect(() => {
    if (editedId === null) return;
    const { setEditedPinId } = useAppStore.getState();
    setEditedPinId(editedId);
    return () => setEditedPinId(null);
  }, [editedId]);
  return (
    <BottomSheet visible={visible} onClose={onClose} accessibilityLabel={t("a11y.sheet.editPin")}>
      {shown && (
        <EditPinForm key={`${opening} ${shown.id}`} pin={shown} onCancel={onClose} {...form} />
      )}
    </BottomSheet>
  );
}
