import { useT } from "@/i18n";
import { SheetSectionTabs } from "@/ui/choice/SheetSectionTabs";

/** The parts of a pin's form. */
export type PinSection = "basic" | "notes" | "icon";

interface Props {
  selectedId: PinSection;
  onSelect: (section: PinSection) => void;
}

export function PinSectionTabs({ selectedId, onSelect }: Props) {
  const t = useT();
  return (
    <SheetSectionTabs
      sections={[
        { id: "basic", faName: "circle-info", accessibilityLabel: t("home.sections.details") },
        { id: "notes", faName: "note-sticky", accessibilityLabel: t("home.sections.notes") },
        { id: "icon", faName: "image", accessibilityLabel: t("home.sections.photo") },
      ]}
      selectedId={selectedId}
      onSelect={onSelect}
    />
  );
}
