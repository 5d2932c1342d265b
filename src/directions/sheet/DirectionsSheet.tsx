import { useT } from "@/i18n";
import type { Pin } from "@/store/types";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { SheetCancel } from "@/ui/sheet/SheetCancel";
import { DirectionsContent, type DirectionsContentProps } from "./DirectionsContent";

interface Props extends Omit<DirectionsContentProps, "pin"> {
  pin: Pin | null;
  visible: boolean;
  onDismiss: () => void;
  /** Called when the sheet has closed, for any reason. */
  onClose: () => void;
}

/** Compares walking, cycling and driving routes to a target. */
export function DirectionsSheet({ pin, visible, onDismiss, onClose, ...content }: Props) {
  const t = useT();
  const title = pin?.name
    ? t("directions.title", { name: pin.name })
    : t("directions.titleFallback");
  return (
    <BottomSheet visible={visible} onClose={onClose} accessibilityLabel={title}>
      {pin && <DirectionsContent pin={pin} title={title} {...content} />}
      <SheetCancel onPress={onDismiss} />
    </BottomSheet>
  );
}
