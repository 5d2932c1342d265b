/*
 * Lets the user choose which weather modules fill slots 2 and 3, below a note on the fixed one.
 * Both choices live in the app store, while the screen itself remembers which of the two lists is
 * open. Each slot is a button that unfolds a radio list; picking a module writes it to that slot
 * and folds the list. Each slot also knows the module in the other one, so that the list can mark
 * it.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import {
  WEATHER_MODULE_IDS,
  WEATHER_MODULE_META,
  type WeatherModuleId,
} from "@/rules/weatherSlots";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink, hapticCategoryPick } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Text } from "@/ui/text/Text";
import { Paragraph } from "./ChoiceScreen";

/**
 * Slot numbers are part of text keys such as `weatherModules.slot2Header`, so a new number needs
 * its own header text.
 */
type Slot = 2 | 3;

/** Selects the second and the third card of the weather sheet. */
export function WeatherModulesScreen() {
  const t = useT();
  const colors = useM3Colors();
  // One value for both slots, so at most one list is open: opening slot 3 while slot 2 is open
  // folds slot 2. Null means that both are folded.
  const [open, setOpen] = useState<Slot | null>(null);
  const weatherSlot2 = useAppStore((state) => state.weatherSlot2);
  const weatherSlot3 = useAppStore((state) => state.weatherSlot3);
  const setWeatherSlot2 = useAppStore((state) => state.setWeatherSlot2);
  const setWeatherSlot3 = useAppStore((state) => state.setWeatherSlot3);
  // Each entry sees the pair from its own side. With module A in slot 2 and B in slot 3, the first
  // entry has A selected and B in the other slot, and the second has the reverse. `as const` keeps
  // 2 and 3 as literal types, which the text keys and `Slot` rely on.
  const slots = [
    { slot: 2, selected: weatherSlot2, otherSlot: 3, inOtherSlot: weatherSlot3 },
    { slot: 3, selected: weatherSlot3, otherSlot: 2, inOtherSlot: weatherSlot2 },
  ] as const;
  return (
    <ScrollingSubScreen title={t("weatherModules.title")} style={styles.content}>
      <SectionHeader label={t("weatherModules.fixedHeader")} />
      <Text style={[styles.fixed, { color: colors.onSurface }]}>
        {t("weatherModules.fixedTitle")}
      </Text>
      <Paragraph text={t("weatherModules.fixedSubtitle")} />
      {slots.map(({ slot, selected, ...other }) => (
        <View key={slot}>
          <SectionHeader label={t(`weatherModules.slot${slot}Header`)} />
          <ModuleSelect
            slot={slot}
            selected={selected}
            {...other}
            expanded={open === slot}
            onToggle={() => setOpen(open === slot ? null : slot)}
            onSelect={(id) => {
              // Writes to the slot whose list was used and makes no write of its own to the other
              // slot, even when the picked module is in use there.
              if (slot === 2) setWeatherSlot2(id);
              else setWeatherSlot3(id);
              // Folds the list after every pick, including a press on the module that is already
              // selected.
              setOpen(null);
            }}
          />
          <View style={styles.about}>
            <Paragraph text={t(WEATHER_MODULE_META[selected].subtitleKey)} />
          </View>
        </View>
      ))}
    </ScrollingSubScreen>
  );
}

/**
 * Has the heading role so that screen readers can jump between the parts of the screen.
 */
function SectionHeader({ label }: { label: string }) {
  const colors = useM3Colors();
  return (
    <Text role="heading" style={[styles.header, { color: colors.primary }]}>
      {label}
    </Text>
  );
}

interface ModuleSelectProps {
  slot: Slot;
  /** Module in this slot. */
  selected: WeatherModuleId;
  /**
   * Module that the other slot holds now. Its option stays available but is marked as in use.
   */
  inOtherSlot: WeatherModuleId;
  /**
   * Number shown in the mark on that option.
   */
  otherSlot: Slot;
  /**
   * Owned by the screen and not by this component, because opening one slot has to fold the other.
   */
  expanded: boolean;
  onToggle: () => void;
  onSelect: (id: WeatherModuleId) => void;
}

/** The module of a slot, and while expanded the list to choose it from. */
function ModuleSelect(props: ModuleSelectProps) {
  const { slot, selected, inOtherSlot, otherSlot, expanded, onToggle, onSelect } = props;
  const t = useT();
  const colors = useM3Colors();
  // Icon and title come from the metadata of the selected module, so the button changes as soon as
  // the store does.
  const { icon, titleKey } = WEATHER_MODULE_META[selected];
  // Serves twice as a spoken name: together with the module title for the button, and alone for
  // the radio group.
  const header = t(`weatherModules.slot${slot}Header`);
  // The button reports its expanded state, and the options exist only while it is expanded. They
  // are listed in the order of `WEATHER_MODULE_IDS` and include both the selected module and the
  // one in the other slot.
  return (
    <>
      <PlatformPressable
        accessibilityLabel={listed([header, t(titleKey)])}
        accessibilityState={{ expanded }}
        haptic={hapticActionLink}
        onPress={onToggle}
        style={[styles.pill, { backgroundColor: colors.surfaceContainer }]}
      >
        <FaIcon name={icon} size={16} color={colors.onSurfaceVariant} solid />
        <Text numberOfLines={1} style={[styles.module, styles.wide, { color: colors.onSurface }]}>
          {t(titleKey)}
        </Text>
        <FaIcon
          name={expanded ? "chevron-up" : "chevron-down"}
          size={14}
          color={colors.onSurfaceVariant}
          solid
        />
      </PlatformPressable>
      {expanded && (
        <View
          role="radiogroup"
          aria-label={header}
          style={[styles.options, { backgroundColor: colors.surfaceContainerHigh }]}
        >
          {WEATHER_MODULE_IDS.map((id) => (
            <OptionRow
              key={id}
              id={id}
              selected={id === selected}
              occupiesOtherSlot={id === inOtherSlot}
              otherSlot={otherSlot}
              onPress={() => onSelect(id)}
            />
          ))}
        </View>
      )}
    </>
  );
}

interface OptionRowProps {
  id: WeatherModuleId;
  selected: boolean;
  /**
   * True for the option that the other slot holds. It adds a visible note with the slot number and
   * a spoken hint about swapping.
   */
  occupiesOtherSlot: boolean;
  otherSlot: Slot;
  onPress: () => void;
}

/**
 * The label for screen readers is the title alone; the check mark is conveyed by the checked
 * state, and the note about the other slot by the hint.
 */
function OptionRow({ id, selected, occupiesOtherSlot, otherSlot, onPress }: OptionRowProps) {
  const t = useT();
  const colors = useM3Colors();
  // Reads the metadata by `id`, so each id in the list needs an entry there.
  const { icon, titleKey } = WEATHER_MODULE_META[id];
  return (
    <PlatformPressable
      scrollCancel
      accessibilityRole="radio"
      accessibilityState={{ checked: selected }}
      accessibilityLabel={t(titleKey)}
      accessibilityHint={occupiesOtherSlot ? t("weatherModules.swapHint") : undefined}
      haptic={hapticCategoryPick}
      onPress={onPress}
      style={styles.option}
    >
      <View style={styles.icon}>
        <FaIcon name={icon} size={16} color={colors.onSurfaceVariant} solid />
      </View>
      <Text numberOfLines={1} style={[styles.module, { color: colors.onSurface }]}>
        {t(titleKey)}
      </Text>
      {selected && <FaIcon name="check" size={16} color={colors.primary} solid />}
      {occupiesOtherSlot && (
        <Text style={[styles.inSlot, { color: colors.onSurfaceVariant }]}>
          {t("weatherModules.inSlot", { slot: otherSlot })}
        </Text>
      )}
    </PlatformPressable>
  );
}

/**
 * `wide` makes the title on the button take the free width, which pushes the chevron to the end.
 * In the options the title may shrink but doesn't grow, so the check mark or slot note follows it
 * directly. The fixed icon width lines up titles whose glyphs differ in width.
 */
const styles = StyleSheet.create({
  content: { paddingTop: 8, paddingHorizontal: SETTINGS_GUTTER },
  header: {
    marginTop: 28,
    marginBottom: 8,
    fontFamily: Fonts.semiBold,
    fontSize: 14,
    lineHeight: 20,
  },
  fixed: { marginBottom: 4, fontFamily: Fonts.semiBold, fontSize: 16, lineHeight: 22 },
  pill: {
    height: 52,
    borderRadius: 26,
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    paddingHorizontal: 20,
  },
  wide: { flex: 1 },
  module: { flexShrink: 1, fontFamily: Fonts.medium, fontSize: 16, lineHeight: 22 },
  options: { marginTop: 8, paddingVertical: 6, borderRadius: 20, overflow: "hidden" },
  option: {
    height: 48,
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: 16,
  },
  icon: { width: 24, marginEnd: 4, alignItems: "center" },
  inSlot: { fontFamily: Fonts.medium, fontSize: 12, lineHeight: 16 },
  about: { marginTop: 12 },
});
