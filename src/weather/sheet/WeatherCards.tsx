import { memo } from "react";
import { StyleSheet, View } from "react-native";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import { LAST_KNOWN_OPACITY } from "@/marks/freshness/freshness";
import { useAppStore } from "@/store/appStore";
import type { WeatherModuleId } from "@/rules/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { BarometerCard } from "@/weather/cards/BarometerCard";
import { WeatherCardBoundary } from "@/weather/cards/CardBoundary";
import { CardPlaceholder } from "@/weather/cards/CardPlaceholder";
import { ConditionsCard } from "@/weather/cards/ConditionsCard";
import { DaylightCard } from "@/weather/cards/DaylightCard";
import { HumidityCard } from "@/weather/cards/HumidityCard";
import { UnavailableCard } from "@/weather/cards/ModuleCard";
import { UvCard } from "@/weather/cards/UvCard";
import { WindCard } from "@/weather/cards/WindCard";
import type { WeatherValue } from "@/weather/useWeather";

const MODULES = {
  wind: WindCard,
  barometer: BarometerCard,
  uv: UvCard,
  humidity: HumidityCard,
} satisfies Partial<Record<WeatherModuleId, unknown>>;

interface Props extends WeatherValue {
  location: LatLng | null;
  now: number;
  /** Why there is no weather; null while it loads. */
  reason: string | null;
}

/** The fixed card and the two chosen ones. Memoized: the slider doesn't render them again. */
export const WeatherCards = memo(function WeatherCards(props: Props) {
  const { weather, stale, location, now, reason } = props;
  const { surfaceContainerHighest: backgroundColor } = useM3Colors();
  const isLoading = reason === null;
  const slot2 = useAppStore((state) => state.weatherSlot2);
  const slot3 = useAppStore((state) => state.weatherSlot3);
  return (
    <View style={[styles.cards, stale && styles.stale]}>
      {weather ? (
        <WeatherCardBoundary backgroundColor={backgroundColor}>
          <ConditionsCard weather={weather} location={location} now={now} />
        </WeatherCardBoundary>
      ) : (
        <CardPlaceholder isLoading={isLoading} reason={reason} />
      )}
      {[slot2, slot3].map((module) => (
        <WeatherCardBoundary key={module} backgroundColor={backgroundColor}>
          <SlotCard module={module} {...{ weather, location, now, isLoading }} />
        </WeatherCardBoundary>
      ))}
    </View>
  );
});

interface SlotProps extends Pick<Props, "weather" | "location" | "now"> {
  isLoading: boolean;
  module: WeatherModuleId;
}

function SlotCard({ module, weather, location, now, isLoading }: SlotProps) {
  const t = useT();
  if (module === "daylight") {
    if (location) return <DaylightCard location={location} now={now} />;
    if (weather && !isLoading)
      return <UnavailableCard title={t("weatherModules.daylight.title")} />;
    return <CardPlaceholder isLoading={isLoading} />;
  }
  if (!weather) return <CardPlaceholder isLoading={isLoading} />;
  const Card = MODULES[module];
  return <Card weather={weather} now={now} />;
}

const styles = StyleSheet.create({ cards: { gap: 12 }, stale: { opacity: LAST_KNOWN_OPACITY } });
