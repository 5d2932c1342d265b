import { useState } from "react";
import { StyleSheet, View } from "react-native";
import type { SharedValue } from "react-native-reanimated";
import { getTimeLocale, useT } from "@/i18n";
import type { WeatherHour } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Slider } from "@/ui/choice/M3Slider";
import { Text } from "@/ui/text/Text";
import { formatHourLabel } from "@/weather/format";
import { placeOfHour } from "@/weather/vocabulary";

const HOUR_MS = 3_600_000;

interface Props {
  hours: readonly WeatherHour[];
  /** Start of the chosen hour; the charts scroll to it. */
  focus: SharedValue<number>;
}

/** A slider through the coming hours. */
export function HourSlider({ hours, focus }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const [chosenAt, setChosenAt] = useState(0);
  const index = placeOfHour(hours, chosenAt);
  const [first, hour] = [hours[0]!, hours[index]!];
  const name =
    index === 0
      ? t("compass.weatherTimelineNow")
      : t("compass.weatherTimelineOffset", {
          time: formatHourLabel(hour.startsAt, getTimeLocale()),
          hours: Math.round((hour.startsAt - first.startsAt) / HOUR_MS),
        });
  function choose(next: number) {
    const { startsAt } = hours[next]!;
    setChosenAt(startsAt);
    focus.set(startsAt);
  }
  return (
    <View style={styles.section}>
      <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {t("compass.weatherTimeline")}
        <Text style={[styles.title, { color: colors.primary }]}>{` · ${name}`}</Text>
      </Text>
      <M3Slider
        value={index}
        onChange={choose}
        onSlidingStart={() => choose(index)}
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
