/*
 * Draws the wind module card: speed, direction, force and gusts on the left, hourly bars on the
 * right. Unlike cards that read settings themselves, it gets unit system, north mode and
 * declination as props, so the parent decides when they change. useModuleChart supplies hours,
 * height and colours of the chart; the values stay in km/h until they are formatted.
 */
import { nearestCardinalKey, trueBearingToDialBearing } from "@/geo/bearings";
import { formatWindSpeed, formatWindSpeedParts } from "@/geo/format";
import type { NorthMode, UnitSystem } from "@/geo/types";
import { useT } from "@/i18n";
import type { WeatherSnapshot } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { HourlyBars } from "@/weather/strip/HourlyBars";
import { beaufortLabelKey } from "@/weather/vocabulary";
import { CARD_SPLIT } from "./cardLayout";
import { CardLine1, CardLine2, CardLine3, CardStack } from "./CardLines";
import { ModuleCard } from "./ModuleCard";
import { useModuleChart } from "./useModuleChart";

/** Wind speed of a full bar, unless an hour exceeds it. */
const FULL_BAR_KMH = 40;
/** Gusts are shown above this multiple of the wind speed. */
const GUST_FACTOR = 1.15;

interface Props {
  weather: WeatherSnapshot;
  unitSystem: UnitSystem;
  northMode: NorthMode;
  /**
   * Works together with `northMode` to turn the true bearing into one on the dial.
   */
  declination: number;
  now: number;
  focusAt?: number | null;
}

export function WindModuleCard(props: Props) {
  const { weather, unitSystem, northMode, declination, now, focusAt } = props;
  const t = useT();
  const colors = useM3Colors();
  const chart = useModuleChart(weather, now, "windSpeedKph");
  const title = t("weatherModules.wind.title");
  const { windSpeedKph, windGustKph, windFromDeg } = weather;
  const dialBearing = trueBearingToDialBearing(windFromDeg, northMode, declination);
  // North stands in when no direction is found, so the translation key is always complete.
  const direction = t(`cardinals.${nearestCardinalKey(dialBearing) ?? "n"}`);
  // Split in two because the card prints value and unit apart, with the direction after the unit.
  const { value, unit } = formatWindSpeedParts(windSpeedKph, unitSystem, t);
  const force = t(beaufortLabelKey(windSpeedKph));
  // Strictly above the factor: with 30 km/h of wind the limit is about 34.5, so 34 reads as steady
  // and 35 as gusts. In a calm of 0, any gust above 0 is shown.
  const isGusty = windGustKph !== null && windGustKph > GUST_FACTOR * windSpeedKph;
  const gusts = isGusty
    ? t("weatherCard.gusts", { speed: formatWindSpeed(windGustKph, unitSystem, t) })
    : t("weatherCard.steady");
  // The spoken sentence takes the speed as one text with its unit, as it is read without the
  // layout.
  const wind = t("a11y.compass.windFrom", {
    bearing: direction,
    speed: formatWindSpeed(windSpeedKph, unitSystem, t),
  });
  // The current wind is part of the maximum too, so the scale covers it even if all coming hours
  // are weaker.
  return (
    <ModuleCard
      title={title}
      accessibilityLabel={[title, wind, gusts, force].join(" · ")}
      split={CARD_SPLIT}
      bleedRight
      primary={
        <CardStack>
          <CardLine1
            icon={<FaIcon name="wind" size={17} color={colors.onSurfaceVariant} solid />}
            unit={`${unit} ${direction}`}
          >
            {value}
          </CardLine1>
          <CardLine2>{force}</CardLine2>
          <CardLine3>{gusts}</CardLine3>
        </CardStack>
      }
      secondary={
        <HourlyBars
          {...chart}
          focusAt={focusAt}
          max={Math.max(FULL_BAR_KMH, windSpeedKph, ...chart.hours.map((hour) => hour.value))}
          colorFor={() => colors.primary}
          formatValue={(kmh) => formatWindSpeedParts(kmh, unitSystem, t).value}
        />
      }
    />
  );
}
