/*
 * Draws the tabs of a pin form as icons with spoken labels. The caller holds the selected section
 * and gets the chosen id back.
 */
import { useT } from "@/i18n";
import { SheetSectionTabs } from "@/ui/choice/SheetSectionTabs";

/** Sections of a pin form. */
export type PinSection = "basic" | "notes" | "icon" | "map";

interface Props {
  selectedId: PinSection;
  onSelect: (section: PinSection) => void;
  /** Adds the map section, for saved pins. */
  hasMap: boolean;
}

/**
 * The map tab is added last, so the other tabs keep their places. Its "as const" keeps the id a
 * literal type instead of a plain string.
 */
export function PinSectionTabs({ selectedId, onSelect, hasMap }: Props) {
  const t = useT();
  return (
    <SheetSectionTabs
      sections={[
        { id: "basic", faName: "circle-info", accessibilityLabel: t("home.sections.details") },
        { id: "notes", faName: "note-sticky", accessibilityLabel: t("home.sections.notes") },
        { id: "icon", faName: "image", accessibilityLabel: t("home.sections.photo") },
        ...(hasMap
          ? ([
              { id: "map", faName: "map-location-dot", accessibilityLabel: t("navigate.mapMode") },
            ] as const)
          : []),
      ]}
      selectedId={selectedId}
      onSelect={onSelect}
    />
  );
}
