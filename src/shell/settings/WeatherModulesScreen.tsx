import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { WEATHER_MODULE_IDS, WEATHER_MODULE_META } from "@/rules/weatherSlots";
import { useAppStore } from "@/store/appStore";
import type { WeatherModuleId } from "@/rules/types";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink, hapticCategoryPick } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Text } from "@/ui/text/Text";
import { Paragraph } from "./ChoiceScreen";

type Slot = 2 | 3;

/** Selects the second and the third card of the weather sheet. */
export function WeatherModulesScreen() {
  const t = useT();
  const colors = useM3Colors();
  const [open, setOpen] = useState<Slot | null>(null);
  const weatherSlot2 = useAppStore((state) => state.weatherSlot2);
  const weatherSlot3 = useAppStore((state) => state.weatherSlot3);
  const setWeatherSlot2 = useAppStore((state) => state.setWeatherSlot2);
  const setWeatherSlot3 = useAppStore((state) => state.setWeatherSlot3);
  const slots = [
    { slot: 2, chosen: weatherSlot2, other: weatherSlot3, choose: setWeatherSlot2 },
    { slot: 3, chosen: weatherSlot3, other: weatherSlot2, choose: setWeatherSlot3 },
  ] as const;
  return (
    <ScrollingSubScreen title={t("weatherModules.title")} style={styles.content}>
      <SectionHeader text={t("weatherModules.fixedHeader")} />
      <Text style={[styles.fixed, { color: colors.onSurface }]}>
        {t("weatherModules.fixedTitle")}
      </Text>
      <Paragraph text={t("weatherModules.fixedSubtitle")} />
      {slots.map(({ slot, chosen, other, choose }) => (
        <View key={slot}>
          <SectionHeader text={t(`weatherModules.slot${slot}Header`)} />
          <SlotPill
            slot={slot}
            module={chosen}
            expanded={open === slot}
            onPress={() => setOpen(open === slot ? null : slot)}
          />
          {open === slot && (
            <View
              role="radiogroup"
              aria-label={t(`weatherModules.slot${slot}Header`)}
              style={[styles.options, { backgroundColor: colors.surfaceContainerHigh }]}
            >
              {WEATHER_MODULE_IDS.map((id) => (
                <Option
                  key={id}
                  module={id}
                  checked={id === chosen}
                  otherSlot={id === other ? 5 - slot : null}
                  onPress={() => {
                    choose(id);
                    setOpen(null);
                  }}
                />
              ))}
            </View>
          )}
          <View style={styles.about}>
            <Paragraph text={t(WEATHER_MODULE_META[chosen].subtitleKey)} />
          </View>
        </View>
      ))}
    </ScrollingSubScreen>
  );
}

function SectionHeader({ text }: { text: string }) {
  const colors = useM3Colors();
  return (
    <Text role="heading" style={[styles.header, { color: colors.primary }]}>
      {text}
    </Text>
  );
}

interface PillProps {
  slot: Slot;
  module: WeatherModuleId;
  expanded: boolean;
  onPress: () => void;
}

function SlotPill({ slot, module, expanded, onPress }: PillProps) {
  const t = useT();
  const colors = useM3Colors();
  const { icon, titleKey } = WEATHER_MODULE_META[module];
  return (
    <PlatformPressable
      accessibilityLabel={listed([t(`weatherModules.slot${slot}Header`), t(titleKey)])}
      accessibilityState={{ expanded }}
      haptic={hapticActionLink}
      onPress={onPress}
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
  );
}

interface OptionProps {
  module: WeatherModuleId;
  checked: boolean;
  /** The other slot, if it shows this module. */
  otherSlot: number | null;
  onPress: () => void;
}

function Option({ module, checked, otherSlot, onPress }: OptionProps) {
  const t = useT();
  const colors = useM3Colors();
  const { icon, titleKey } = WEATHER_MODULE_META[module];
  return (
    <PlatformPressable
      scrollCancel
      accessibilityRole="radio"
      accessibilityState={{ checked }}
      accessibilityLabel={t(titleKey)}
      accessibilityHint={otherSlot === null ? undefined : t("weatherModules.swapHint")}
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
      {checked && <FaIcon name="check" size={16} color={colors.primary} solid />}
      {otherSlot !== null && (
        <Text style={[styles.inSlot, { color: colors.onSurfaceVariant }]}>
          {t("weatherModules.inSlot", { slot: otherSlot })}
        </Text>
      )}
    </PlatformPressable>
  );
}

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
