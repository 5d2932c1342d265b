import { StyleSheet } from "react-native";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { FAB_ITEM_SIZE } from "@/ui/fab/fabLayout";
import { PellmoraFabStack } from "@/ui/fab/PellmoraFabStack";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";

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
      <SectionButton
        {...section}
        scale={scale}
        selected={section.key === active}
        onPress={closeThen(() => onSelect(section.key))}
      />
    ),
  }));
  return <PellmoraFabStack items={items} side={side} />;
}

interface SectionButtonProps {
  label: string;
  icon: GlyphName;
  scale: number;
  selected: boolean;
  onPress: () => void;
}

function SectionButton({ label, icon, scale, selected, onPress }: SectionButtonProps) {
  const colors = useM3Colors();
  const size = FAB_ITEM_SIZE * scale;
  return (
    <PlatformPressable
      accessibilityLabel={label}
      accessibilityState={{ selected }}
      haptic={hapticTabSwitch}
      onPress={onPress}
      style={[
        styles.round,
        { width: size, height: size, borderRadius: size / 2 },
        { backgroundColor: selected ? colors.primary : colors.secondaryContainer },
        !selected && secondaryBorder(colors),
      ]}
    >
      <FaIcon
        name={icon}
        size={20 * scale}
        color={selected ? colors.onPrimary : colors.onSecondaryContainer}
        solid
      />
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({ round: { alignItems: "center", justifyContent: "center" } });
