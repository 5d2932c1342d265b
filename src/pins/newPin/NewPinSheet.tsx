import { useT } from "@/i18n";
import type { PendingPinSeed, SharedUserLocation } from "@/store/types";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { NewPinForm } from "./NewPinForm";
import type { PinDraft } from "./pinDraft";

interface NewPinSheetProps {
  visible: boolean;
  /** A place from another screen; null marks the current position. */
  seed: PendingPinSeed | null;
  userLocation: SharedUserLocation | null;
  /** Called once per save; the host closes the sheet. */
  onSave: (draft: PinDraft, outcome: { photoLost: boolean }) => void;
  onClose: () => void;
}

/** Sheet for a new pin. Each opening starts with a fresh form. */
export function NewPinSheet({ visible, onClose, ...form }: NewPinSheetProps) {
  const t = useT();
  return (
    <BottomSheet visible={visible} onClose={onClose} accessibilityLabel={t("a11y.sheet.newPin")}>
      <NewPinForm open={visible} onCancel={onClose} {...form} />
    </BottomSheet>
  );
}
