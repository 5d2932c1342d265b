/*
 * Stacks the hourly card above the two cards picked in the settings store. Each sits in its own
 * `CardBoundary` and falls back to a placeholder of the same height when it has nothing to show.
 * `WeatherCards` gathers the units, north mode and declination once and passes them down, and
 * `SlotCard` chooses the card for a module. Time and focused hour come from the parent, so the
 * cards agree on both.
 */
import type { ReactElement, ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import type { SharedValue } from "react-native-reanimated";
import type { LatLng, NorthMode, UnitSystem } from "@/geo/types";
import type { TemperatureUnit } from "@/geo/units";
import { resolveUnitSystem } from "@/geo/units";
import { type TextKey, useT } from "@/i18n";
import { LAST_KNOWN_OPACITY } from "@/location/freshness/freshness";
import type { WeatherModuleId } from "@/rules/weatherSlots";
import { useAppStore } from "@/store/appStore";
import type { WeatherSnapshot } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { BarometerModuleCard } from "@/weather/cards/BarometerModuleCard";
import { DaylightModuleCard } from "@/weather/cards/DaylightModuleCard";
import { HOURLY_CARD_HEIGHT, HourlyOutlookCard } from "@/weather/cards/HourlyOutlookCard";
import { HumidityModuleCard } from "@/weather/cards/HumidityModuleCard";
import { MODULE_CARD_HEIGHT, ModuleCard } from "@/weather/cards/ModuleCard";
import { UvModuleCard } from "@/weather/cards/UvModuleCard";
import { WeatherCardBoundary } from "@/weather/cards/WeatherCardBoundary";
import { WeatherCardPlaceholder } from "@/weather/cards/WeatherCardPlaceholder";
import { WindModuleCard } from "@/weather/cards/WindModuleCard";
import { useTemperatureUnit } from "@/weather/useTemperatureUnit";
import type { WeatherValue } from "@/weather/useWeather";

/**
 * `weather` and `stale` come from `WeatherValue`.
 */
interface Props extends WeatherValue {
  location: LatLng | null;
  /**
   * In milliseconds; one value for all cards, so that they can't disagree about the current hour.
   */
  now: number;
  /**
   * Start of the focused hour; null when there are no coming hours.
   */
  focusAt: number | null;
  /**
   * Handed on to the hourly card; the same shared value places the arrow above the cards. As a
   * shared value it can change without rendering the cards again.
   */
  focusMarkerX: SharedValue<number>;
  /** Why there is no weather; null while it loads. */
  reason: TextKey | null;
}

/** The hourly card and the two chosen ones. */
export function WeatherCards(props: Props) {
  const { weather, stale, location, now, focusAt, focusMarkerX, reason } = props;
  const temperatureUnit = useTemperatureUnit();
  const unitSystem = resolveUnitSystem(useAppStore((state) => state.unitSystem));
  const northMode = useAppStore((state) => state.northMode);
  const declination = useAppStore((state) => state.cachedDeclination);
  // Each selector picks a single value, so an unrelated change in the store doesn't render the
  // cards again.
  const slot2 = useAppStore((state) => state.weatherSlot2);
  const slot3 = useAppStore((state) => state.weatherSlot3);
  // A null reason stands for loading here, so the parent must pass a reason once loading has ended
  // without weather. Only the hourly placeholder gets the reason; the two smaller ones are told
  // not to explain, which keeps the same text from appearing three times.
  const loading = reason === null;
  return (
    <View style={[styles.cards, stale && styles.stale]}>
      <CardBoundary height={HOURLY_CARD_HEIGHT}>
        {weather ? (
          <HourlyOutlookCard
            {...{ weather, temperatureUnit, location, now, focusAt, focusMarkerX }}
            // The sheet itself shows the age.
            stale={false}
          />
        ) : (
          <WeatherCardPlaceholder
            height={HOURLY_CARD_HEIGHT}
            loading={loading}
            reason={reason ?? undefined}
          />
        )}
      </CardBoundary>
      {[slot2, slot3].map((module) => (
        <CardBoundary key={module} height={MODULE_CARD_HEIGHT}>
          {weather || (module === "daylight" && location) ? (
            <SlotCard
              {...{ module, weather, focusAt, unitSystem, temperatureUnit }}
              {...{ northMode, declination, location, now }}
            />
          ) : (
            <WeatherCardPlaceholder height={MODULE_CARD_HEIGHT} loading={loading} explain={false} />
          )}
        </CardBoundary>
      ))}
    </View>
  );
}

/**
 * Reads the theme colour with a hook and passes it on as a prop. Each card has its own boundary,
 * so that one failing card leaves the others in place.
 */
function CardBoundary({ height, children }: { height: number; children: ReactNode }) {
  const { surfaceContainerHighest: backgroundColor } = useM3Colors();
  return (
    <WeatherCardBoundary height={height} backgroundColor={backgroundColor}>
      {children}
    </WeatherCardBoundary>
  );
}

interface SlotProps {
  /**
   * Also the React key of the card's boundary: choosing another module for a slot mounts a new
   * card instead of reusing the old one's state.
   */
  module: WeatherModuleId;
  /** Null only for the daylight card. */
  weather: WeatherSnapshot | null;
  /**
   * Not passed to the daylight card, which doesn't follow the focused hour.
   */
  focusAt: number | null;
  unitSystem: UnitSystem;
  temperatureUnit: TemperatureUnit;
  northMode: NorthMode;
  declination: number;
  /**
   * Used by the daylight card alone.
   */
  location: LatLng | null;
  now: number;
}

// The return type makes a module without a card a type error.
function SlotCard(props: SlotProps): ReactElement | null {
  const { module, weather, focusAt, unitSystem, temperatureUnit } = props;
  const { northMode, declination, location, now } = props;
  const t = useT();
  // Handled before the null check on `weather`, because this card needs only a place and a time.
  // It therefore works offline. With weather but no location it shows its title as unavailable.
  if (module === "daylight") {
    return location ? (
      <DaylightModuleCard {...{ location, northMode, declination, now }} />
    ) : (
      <ModuleCard title={t("weatherModules.daylight.title")} unavailable />
    );
  }
  // The parent shows a placeholder in this case; the check also narrows the type for the cards
  // below.
  if (!weather) return null;
  // What the four remaining cards have in common.
  const hourly = { weather, now, focusAt };
  switch (module) {
    case "wind":
      return <WindModuleCard {...hourly} {...{ unitSystem, northMode, declination }} />;
    case "barometer":
      return <BarometerModuleCard {...hourly} unitSystem={unitSystem} />;
    case "uv":
      return <UvModuleCard {...hourly} />;
    case "humidity":
      return <HumidityModuleCard {...hourly} temperatureUnit={temperatureUnit} />;
  }
}

/**
 * Stale weather is dimmed as a whole, on the container. That is why the hourly card gets
 * `stale={false}`.
 */
const styles = StyleSheet.create({ cards: { gap: 12 }, stale: { opacity: LAST_KNOWN_OPACITY } });
