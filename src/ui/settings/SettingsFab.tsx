import { FabActionButton } from "@/ui/fab/FabActionButton";
import { PellmoraFabStack } from "@/ui/fab/PellmoraFabStack";
import type { GlyphName } from "@/ui/icons/FaIcon";

export interface SectionEntry {
  /** Null for the entry that shows all sections. */
  key: string | null;
  label: string;
  icon: GlyphName;
}

interface Props {
  /** From top to bottom. */
  sections: readonly SectionEntry[];
  /** Key of the selected section; null if all are shown. */
  active: string | null;
  onSelect: (key: string | null) => void;
  side: "left" | "right";
}

/** Floating button that filters a settings list by section. */
export function SettingsFab({ sections, active, onSelect, side }: Props) {
  const items = sections.map((section) => ({
    key: section.key ?? "all",
    label: section.label,
    render: (closeThen: (action: () => void) => () => void, scale: number) => (
      <FabActionButton
        icon={section.icon}
        accessibilityLabel={section.label}
        scale={scale}
        selected={section.key === active}
        onPress={closeThen(() => onSelect(section.key))}
      />
    ),
  }));
  return <PellmoraFabStack items={items} side={side} />;
}
