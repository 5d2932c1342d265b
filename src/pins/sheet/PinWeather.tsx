import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { formatRelativeTime } from "@/i18n/relativeTime";
import { LAST_KNOWN_OPACITY } from "@/marks/freshness/freshness";
import { IS_WEATHER_SAMPLE } from "@/platform/buildSettings";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { useMinuteClock } from "@/ui/useMinuteClock";
import { WeatherCardBoundary } from "@/weather/cards/CardBoundary";
import { CardPlaceholder } from "@/weather/cards/CardPlaceholder";
import { ConditionsCard } from "@/weather/cards/ConditionsCard";
import { usePinWeather } from "@/weather/usePinWeather";

const CONDITIONS_CARD_HEIGHT = 120;
/** What the developer switch "Force Offline Weather Card" shows. */
const OFFLINE = { weather: null, stale: false, isLoading: false };

/**
 * Weather at the pin or at its trail's end. The height is fixed, so that the buttons below don't
 * move.
 */
export function PinWeather({ pin }: { pin: Pin }) {
  const t = useT();
  const colors = useM3Colors();
  const now = useMinuteClock(true);
  const trailEnd = useAppStore((state) => state.trails[pin.id]?.points.at(-1));
  const isOffline = useAppStore((state) => state.devWeatherPreview);
  const known = usePinWeather(trailEnd ?? pin, !isOffline);
  const { weather, stale, isLoading } = isOffline ? OFFLINE : known;
  const age =
    weather && stale
      ? t("weatherCard.updatedAgo", { time: formatRelativeTime(weather.fetchedAt, now, t) })
      : undefined;
  return (
    <View style={styles.section}>
      <WeatherCardBoundary
        height={CONDITIONS_CARD_HEIGHT}
        backgroundColor={colors.surfaceContainerHighest}
      >
        {weather ? (
          <View style={stale && styles.stale}>
            <ConditionsCard
              weather={weather}
              location={null}
              now={now}
              note={age ?? (trailEnd && t("weatherCard.atTrailEnd"))}
              height={CONDITIONS_CARD_HEIGHT}
            />
          </View>
        ) : (
          <CardPlaceholder
            isLoading={isLoading}
            reason={t("weatherCard.offline")}
            height={CONDITIONS_CARD_HEIGHT}
          />
        )}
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
  stale: { opacity: LAST_KNOWN_OPACITY },
  sample: { textAlign: "center", fontFamily: Fonts.medium, fontSize: 12, lineHeight: 16 },
});
