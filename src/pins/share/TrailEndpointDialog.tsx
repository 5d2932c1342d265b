import { useT } from "@/i18n";
import type { TrailDestination } from "@/store/types";
import { DialogWindow } from "@/ui/dialog/DialogWindow";

interface Props {
  visible: boolean;
  pinName: string;
  onSelect: (destination: TrailDestination) => void;
  onDismiss: () => void;
}

/** Asks which end of a trail to open in a map app, which can show only one point. */
export function TrailEndpointDialog({ visible, pinName, onSelect, onDismiss }: Props) {
  const t = useT();
  return (
    <DialogWindow
      visible={visible}
      onDismiss={onDismiss}
      icon="route"
      textAlign="left"
      title={t("trail.mapsChoiceTitle")}
      message={t("trail.mapsChoiceMessage", { name: pinName })}
      actions={[
        { label: t("common.cancel"), onPress: onDismiss },
        { label: t("trail.mapsOpenEnd"), variant: "secondary", onPress: () => onSelect("end") },
        { label: t("trail.mapsOpenStart"), onPress: () => onSelect("start") },
      ]}
    />
  );
}
