/*
 * Puts the current temperature and condition beside a timeline of the coming hours. The given time
 * drives both the choice of hours and the search for the next sun event, which the timeline
 * receives as its milestone. The visible texts are also joined into one spoken label for the whole
 * card.
 */
import { useMemo } from "react";
import { getSunRiseSet } from "@/geo/sky";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import type { WeatherSnapshot } from "@/store/types";
import { formatTemperature } from "@/weather/format";
import { WeatherTimeline } from "@/weather/strip/WeatherTimeline";
import { useTemperatureUnit } from "@/weather/useTemperatureUnit";
import { conditionKey, upcomingHours } from "@/weather/vocabulary";
import { WeatherGlyph } from "@/weather/WeatherGlyph";
import { CardFigure, CardMeaning, CardNote } from "./CardTexts";
import { CARD_HEIGHT, CARD_PADDING, OutlookCard } from "./ModuleCard";

interface Props {
  weather: WeatherSnapshot;
  location: LatLng | null;
  now: number;
  /** Shown in place of the felt temperature. */
  note?: string | undefined;
  height?: number;
}

/**
 * The weather of this moment beside that of the coming hours, with the next sunrise or sunset where
 * the location is given.
 */
export function ConditionsCard({ weather, location, now, note, height = CARD_HEIGHT }: Props) {
  const t = useT();
  const unit = useTemperatureUnit();
  // Memoised, so the list keeps its identity between renders until the weather or the time
  // changes.
  const hours = useMemo(() => upcomingHours(weather.hourly, now), [weather, now]);
  const sunAt = useMemo(() => {
    const sun = location && getSunRiseSet(new Date(now), location.latitude, location.longitude);
    // Results without a date have no coming sunrise or sunset, as when the sun stays up all day.
    // They give null, just like a missing location.
    return sun && "date" in sun ? sun.date.getTime() : null;
  }, [location, now]);
  const condition = t(conditionKey(weather.condition));
  const temperature = formatTemperature(weather.temperatureC, unit);
  const felt = formatTemperature(weather.feelsLikeC, unit);
  // Compares the formatted texts, not the numbers: if both temperatures come out as the same text,
  // the line would only repeat the figure above it.
  const feelsLike = felt === temperature ? null : t("weatherCard.feelsLike", { temp: felt });
  // An empty note still replaces the felt temperature, and the line is then left out altogether.
  const lastLine = note ?? feelsLike;
  const hasHours = hours.length > 0;
  // False without hours, which removes both the chart and its mention in the label.
  const outlook = hasHours && t("weatherCard.hourlyA11y");
  return (
    <OutlookCard
      label={[condition, temperature, lastLine, outlook].filter(Boolean).join(" · ")}
      chart={
        hasHours && (
          <WeatherTimeline
            hours={hours}
            height={height - 2 * CARD_PADDING}
            unit={unit}
            milestoneAt={sunAt}
          />
        )
      }
      height={height}
    >
      <CardFigure icon={<WeatherGlyph size={26} {...weather} />}>{temperature}</CardFigure>
      <CardMeaning>{condition}</CardMeaning>
      {lastLine && <CardNote>{lastLine}</CardNote>}
    </OutlookCard>
  );
}
