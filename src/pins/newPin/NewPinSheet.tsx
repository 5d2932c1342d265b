import { useT } from "@/i18n";
import type { PendingPinSeed, SharedUserLocation } from "@/store/types";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { NewPinForm } from "./NewPinForm";
import type { PinDraft } from "./pinDraft";

interface NewPinSheetProps {
  visible: boolean;
  /** A place handed over by another screen; without one the current position is found. */
  seed: PendingPinSeed | null;
  userLocation: SharedUserLocation | null;
  /** Called once for each opening that ends in a save; the host closes the sheet. */
  onSave: (draft: PinDraft, outcome: { photoLost: boolean }) => void;
  onClose: () => void;
}

/** Where every pin made by hand is put together. Its form begins anew at each opening. */
export function NewPinSheet({ visible, onClose, ...form }: NewPinSheetProps) {
  const t = useT();
  return (
    <BottomSheet visible={visible} onClose={onClose} accessibilityLabel={t("a11y.sheet.newPin")}>
      <NewPinForm open={visible} onCancel={onClose} {...form} />
    </BottomSheet>
  );
}
