import type { DirectionsRoute } from "@/directions/service/types";
import { useT } from "@/i18n";
import type { Pin } from "@/store/types";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { SheetCancel } from "@/ui/sheet/SheetCancel";
import { DirectionsContent, type Person } from "./DirectionsContent";

interface Props {
  /** The target; an unsaved place or a member in the shape of a pin. */
  pin: Pin | null;
  person?: Person | undefined;
  visible: boolean;
  onStart: (route: DirectionsRoute) => void;
  onDismiss: () => void;
  /** Called when the sheet is gone, whatever closed it. */
  onClose: () => void;
}

/** Compares the ways to a place on foot, by bicycle and by car, from where the user is. */
export function DirectionsSheet({ pin, person, visible, onStart, onDismiss, onClose }: Props) {
  const t = useT();
  const title = pin?.name
    ? t("directions.title", { name: pin.name })
    : t("directions.titleFallback");
  return (
    <BottomSheet visible={visible} onClose={onClose} accessibilityLabel={title}>
      {pin && <DirectionsContent pin={pin} person={person} title={title} onStart={onStart} />}
      <SheetCancel onPress={onDismiss} />
    </BottomSheet>
  );
}
