/*
 * Shows a heading with the focused hour's name and a slider over the hours. It keeps no state: the
 * parent owns the index and gets each change through `onFocus`.
 */
import { StyleSheet, View } from "react-native";
import { getTimeLocale, useT } from "@/i18n";
import type { WeatherHour } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Slider } from "@/ui/choice/M3Slider";
import { Text } from "@/ui/text/Text";
import { formatHourLabel } from "@/weather/format";

const HOUR_MS = 3_600_000;

interface Props {
  /**
   * In order of time and never empty; the first one is shown as "now".
   */
  hours: readonly WeatherHour[];
  /**
   * Must be a valid index of `hours`, since the lookup below doesn't check it.
   */
  focusedIndex: number;
  onFocus: (index: number) => void;
}

/** Focuses one of the coming hours. */
export function HourSlider({ hours, focusedIndex, onFocus }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const [first, focused] = [hours[0]!, hours[focusedIndex]!];
  // The offset comes from the start times, not from the index, so it stays right if an hour is
  // missing from the list. A first hour at 14:00 and a focused one at 17:00 differ by 10,800,000
  // ms, which gives 3.
  const name =
    focusedIndex === 0
      ? t("compass.weatherTimelineNow")
      : t("compass.weatherTimelineOffset", {
          time: formatHourLabel(focused.startsAt, getTimeLocale()),
          hours: Math.round((focused.startsAt - first.startsAt) / HOUR_MS),
        });
  return (
    <View style={styles.section}>
      <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {t("compass.weatherTimeline")}
        <Text style={[styles.title, { color: colors.primary }]}>{` · ${name}`}</Text>
      </Text>
      <M3Slider
        value={focusedIndex}
        onChange={onFocus}
        onSlidingStart={() => onFocus(focusedIndex)}
        min={0}
        max={hours.length - 1}
        accessibilityLabel={t("compass.weatherTimeline")}
        accessibilityValueText={name}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: 20, gap: 10 },
  title: { fontFamily: Fonts.semiBold, fontSize: 15, lineHeight: 20 },
});
