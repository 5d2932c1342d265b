/*
 * Draws the current wind as speed, direction, Beaufort force and gusts, beside bars for the coming
 * hours. Unit system, north mode and declination come from hooks and the app store, so callers
 * pass just the weather and the time. Speeds are compared and charted in km/h and converted only
 * when they become text.
 */
import { nearestCardinalKey, trueBearingToDialBearing } from "@/geo/bearings";
import { formatWindSpeedParts } from "@/geo/format";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { WeatherSnapshot } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useUnits } from "@/ui/useUnits";
import { HourlyBars } from "@/weather/strip/HourlyBars";
import { beaufortForce } from "@/weather/vocabulary";
import { CardFigure, CardMeaning, CardNote } from "./CardTexts";
import { CHART_HEIGHT, OutlookCard } from "./ModuleCard";
import { useHourValues } from "./useHourValues";

/** Wind speed at which a bar is full, unless an hour exceeds it. */
const FULL_BAR_KMH = 40;
/** Gusts are shown from this ratio to the wind speed on. */
const GUST_FACTOR = 1.15;

/** One of eight directions, relative to the chosen north. */
function useWindDirection(windFromDeg: number): string {
  const t = useT();
  // Two narrow selectors, so that other changes in the store don't render the card again.
  const northMode = useAppStore((state) => state.northMode);
  const declination = useAppStore((state) => state.cachedDeclination);
  // The bearing is converted to the chosen north before it is matched to a direction; near the
  // border between two directions this can change the result.
  const key = nearestCardinalKey(trueBearingToDialBearing(windFromDeg, northMode, declination));
  return t(`cardinals.${key ?? "n"}`);
}

export function WindCard({ weather, now }: { weather: WeatherSnapshot; now: number }) {
  const t = useT();
  const colors = useM3Colors();
  const { system } = useUnits();
  const { windSpeedKph, windGustKph, windFromDeg } = weather;
  const direction = useWindDirection(windFromDeg);
  const hours = useHourValues(weather.hourly, now, "windSpeedKph");
  const parts = (kmh: number) => formatWindSpeedParts(kmh, system, t);
  const joined = ({ value, unit }: { value: string; unit: string }) => `${value} ${unit}`;
  const speed = parts(windSpeedKph);
  // The key is put together at run time, and the cast gives it the type of one known key. The text
  // still follows the actual force.
  const force = t(
    `weatherCard.beaufort.${beaufortForce(windSpeedKph)}` as "weatherCard.beaufort.0",
  );
  // At 20 km/h, gusts of 22 count as steady and gusts of 24 are shown. Unknown gusts also read as
  // steady. The null test lets TypeScript treat the gust speed as a number in the branch below.
  const isGusty = windGustKph !== null && windGustKph > GUST_FACTOR * windSpeedKph;
  const gusts = isGusty
    ? t("weatherCard.gusts", { speed: joined(parts(windGustKph)) })
    : t("weatherCard.steady");
  // The bars share one scale: at least 40 km/h, or more if the current wind or an hour is
  // stronger, such as 55.
  return (
    <OutlookCard
      label={[
        t("weatherModules.wind.title"),
        t("a11y.compass.windFrom", { bearing: direction, speed: joined(speed) }),
        gusts,
        force,
      ].join(" · ")}
      chart={
        hours.length > 0 && (
          <HourlyBars
            hours={hours}
            max={Math.max(FULL_BAR_KMH, windSpeedKph, ...hours.map(({ value }) => value))}
            height={CHART_HEIGHT}
            colorFor={() => colors.primary}
            format={(kmh) => parts(kmh).value}
          />
        )
      }
    >
      <CardFigure
        icon={<FaIcon name="wind" size={17} color={colors.onSurfaceVariant} solid />}
        unit={speed.unit}
      >
        {speed.value}
      </CardFigure>
      {/* No line ends with the dot. */}
      <CardMeaning>{`${direction} ·\u00a0${force}`}</CardMeaning>
      <CardNote>{gusts}</CardNote>
    </OutlookCard>
  );
}
