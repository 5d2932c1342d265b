/*
 * Offers the sections of a settings list in a floating menu, one round button each, with a last
 * entry that shows them all. The parent holds the selection: `active` comes in, and a press
 * reports the chosen section, or null for all, through `onSelect`. The menu stack passes each
 * button a scale, from which the button derives its dimensions.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { type SettingsGroup, tell } from "./settingRows";
import { FAB_ITEM_SIZE } from "@/ui/fab/fabLayout";
import { type FabItem, PellmoraFabStack } from "@/ui/fab/PellmoraFabStack";

export interface Section {
  group: SettingsGroup;
  /** Sections without an icon are not in the floating menu. */
  icon?: GlyphName;
}

export interface SectionFabProps {
  sections: readonly Section[];
  /** Entry that shows all sections. */
  all: { label: string; icon: GlyphName };
  /** Null if all are shown. */
  active: Section | null;
  /**
   * Receives one of the objects in `sections`, or null for the entry that shows all.
   */
  onSelect: (section: Section | null) => void;
}

/** Floating button that filters a settings list by section. */
export function SectionFab({ sections, all, active, onSelect }: SectionFabProps) {
  const t = useT();
  const side = useAppStore((state) => state.fabSide);
  // The icon doubles as the key, so no two entries may share one. Selection compares by identity:
  // `active` has to be the very object from `sections`, not an equal copy, while the last entry is
  // selected when null meets null.
  const item = (label: string, icon: GlyphName, section: Section | null): FabItem => ({
    key: icon,
    label,
    render: (closeThen, scale) => (
      <SectionButton
        {...{ label, icon, scale }}
        isSelected={section === active}
        onPress={closeThen(() => onSelect(section))}
      />
    ),
  });
  // Returning an empty array drops a section without an icon; the others keep their order, and the
  // entry for all sections follows them.
  const items = sections.flatMap((section) =>
    section.icon
      ? [item(tell(section.group.label, useAppStore.getState(), t), section.icon, section)]
      : [],
  );
  return <PellmoraFabStack items={[...items, item(all.label, all.icon, null)]} side={side} />;
}

interface SectionButtonProps {
  label: string;
  icon: GlyphName;
  scale: number;
  isSelected: boolean;
  onPress: () => void;
}

function SectionButton({ label, icon, scale, isSelected, onPress }: SectionButtonProps) {
  const colors = useM3Colors();
  // Size, corner radius and icon follow the same scale, so the button stays a circle with its icon
  // in proportion: at 0.5 the icon measures 10 instead of 20.
  const size = FAB_ITEM_SIZE * scale;
  return (
    <PlatformPressable
      accessibilityLabel={label}
      accessibilityState={{ selected: isSelected }}
      haptic={hapticTabSwitch}
      onPress={onPress}
      style={[
        styles.round,
        { width: size, height: size, borderRadius: size / 2 },
        { backgroundColor: isSelected ? colors.primary : colors.secondaryContainer },
        !isSelected && secondaryBorder(colors),
      ]}
    >
      <FaIcon
        name={icon}
        size={20 * scale}
        color={isSelected ? colors.onPrimary : colors.onSecondaryContainer}
        solid
      />
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({ round: { alignItems: "center", justifyContent: "center" } });
