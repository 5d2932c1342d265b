import { useT } from "@/i18n";
import { SlidingCoach } from "@/ui/status/SlidingCoach";

/** Explains the arc around the arrow, once. */
export function UncertaintyArcCoach({ onDismiss }: { onDismiss: () => void }) {
  const t = useT();
  return (
    <SlidingCoach
      icon="location-crosshairs"
      message={t("navigate.arcCoach")}
      showClose
      onDismiss={onDismiss}
    />
  );
}
