/*
 * Draws a pressable pill with the current weather. Hooks supply the weather, the unit and the
 * colours, from which the component derives the temperature it shows and a spoken label. Without
 * weather, a general icon and a translated caption take their place; stale weather is dimmed.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { LAST_KNOWN_OPACITY } from "@/location/freshness/freshness";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { formatTemperature } from "./format";
import { useTemperatureUnit } from "./useTemperatureUnit";
import { useWeatherValue } from "./useWeather";
import { CONDITION_LABEL_KEY } from "./vocabulary";
import { WeatherGlyph } from "./WeatherGlyph";

/** Icon and temperature at the user's position; opens the weather sheet. */
export function WeatherChip({ onPress }: { onPress: () => void }) {
  const t = useT();
  const { secondaryContainer: backgroundColor, onSecondaryContainer: color } = useM3Colors();
  const unit = useTemperatureUnit();
  const { weather, stale } = useWeatherValue();
  // Stays empty without weather, which lets `??` below fall back to the caption.
  const temperature = weather && formatTemperature(weather.temperatureC, unit);
  // On screen the condition is only an icon, so the label puts it into words. Without weather the
  // label consists of the chip's name alone.
  const spoken = weather ? [t(CONDITION_LABEL_KEY[weather.condition]), temperature] : [];
  return (
    <PlatformPressable
      accessibilityLabel={listed([t("a11y.compass.weatherChip"), ...spoken])}
      hitSlop={8}
      onPress={onPress}
      style={styles.press}
    >
      <View style={[styles.chip, { backgroundColor }, stale && styles.stale]}>
        {weather ? (
          <WeatherGlyph size={15} {...weather} color={color} />
        ) : (
          <FaIcon name="cloud-sun" size={14} color={color} solid />
        )}
        <Text numberOfLines={1} allowFontScaling={false} style={[styles.text, { color }]}>
          {temperature ?? t("compass.weatherChip")}
        </Text>
      </View>
    </PlatformPressable>
  );
}

/**
 * A line height of 18 with a padding of 7 above and below makes 32, as long as the icon is no
 * taller than the text.
 */
const styles = StyleSheet.create({
  press: { borderRadius: 999 },
  chip: {
    flexDirection: "row",
    alignItems: "center",
    gap: 7,
    paddingVertical: 7,
    paddingHorizontal: 14,
    borderRadius: 999,
  },
  stale: { opacity: LAST_KNOWN_OPACITY },
  text: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 18 },
});
