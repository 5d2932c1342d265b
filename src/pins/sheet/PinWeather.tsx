/*
 * Shows the current weather for a pin on a card in its sheet. The position is the last point of
 * the pin's trail or, without one, the pin itself. It goes to usePinWeather, whose result fills
 * the card, and the boundary around the card is given the same height as the card.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { entryOf } from "@/lib/entryOf";
import { IS_WEATHER_SAMPLE } from "@/platform/buildSettings";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import {
  CONDITIONS_CARD_HEIGHT,
  CurrentConditionsCard,
} from "@/weather/cards/CurrentConditionsCard";
import { WeatherCardBoundary } from "@/weather/cards/WeatherCardBoundary";
import { usePinWeather } from "@/weather/usePinWeather";
import { useTemperatureUnit } from "@/weather/useTemperatureUnit";

/**
 * Weather at the pin or at its trail's end. The height is fixed, so that the buttons below don't
 * move.
 */
export function PinWeather({ pin }: { pin: Pin }) {
  const t = useT();
  const colors = useM3Colors();
  const temperatureUnit = useTemperatureUnit();
  // A missing or empty trail gives undefined, and the pin's own position is used. A single point
  // is enough here, unlike in PinActionFlow, where a trail needs two.
  const trailEnd = useAppStore((state) => entryOf(state.trails, pin.id)?.points.at(-1));
  const { latitude: lat, longitude: lng } = trailEnd ?? pin;
  // The developer switch "Force Offline Weather Card".
  const isOffline = useAppStore((state) => state.devWeatherPreview);
  const { weather, stale, loading } = usePinWeather({ lat, lng }, !isOffline);
  // In builds with sample weather, the line under the card holds a space until there is weather.
  // It so takes up its height from the start and nothing below it shifts.
  return (
    <View style={styles.section}>
      <WeatherCardBoundary
        height={CONDITIONS_CARD_HEIGHT}
        backgroundColor={colors.surfaceContainerHighest}
      >
        <CurrentConditionsCard
          weather={weather}
          stale={stale}
          pending={loading}
          temperatureUnit={temperatureUnit}
          destinationLabel={trailEnd && t("weatherCard.atTrailEnd")}
        />
      </WeatherCardBoundary>
      {IS_WEATHER_SAMPLE && (
        <Text numberOfLines={1} style={[styles.sample, { color: colors.onSurfaceVariant }]}>
          {weather ? t("weatherCard.sample") : " "}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 4 },
  sample: { textAlign: "center", fontFamily: Fonts.medium, fontSize: 12, lineHeight: 16 },
});
