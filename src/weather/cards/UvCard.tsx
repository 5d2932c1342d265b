/*
 * Draws the UV index as a rounded figure with its band in words, beside bars for the hours that
 * useHourValues finds. Without any such hour the chart is left out, while a missing current index
 * replaces the whole card.
 */
import { useT } from "@/i18n";
import type { WeatherSnapshot } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { uvColor } from "@/weather/colors";
import { HourlyBars } from "@/weather/strip/HourlyBars";
import { uvBand } from "@/weather/vocabulary";
import { CardFigure, CardLabel, CardMeaning } from "./CardTexts";
import { CHART_HEIGHT, OutlookCard, UnavailableCard } from "./ModuleCard";
import { useHourValues } from "./useHourValues";

/** UV index from which on a bar is full. */
const FULL_BAR = 11;

export function UvCard({ weather, now }: { weather: WeatherSnapshot; now: number }) {
  const t = useT();
  const colors = useM3Colors();
  const hours = useHourValues(weather.hourly, now, "uvIndex");
  const title = t("weatherModules.uv.title");
  if (weather.uvIndex === null) return <UnavailableCard title={title} />;
  // Rounded before the band and the icon's colour are chosen, so that they agree with the figure:
  // 7.6 shows as 8 and is rated as 8.
  const index = Math.round(weather.uvIndex);
  const band = t(`weatherCard.uv.${uvBand(index)}`);
  // The scale grows with the data: hours up to 6 leave the maximum at 11, an hour of 13 raises it
  // to 13.
  return (
    <OutlookCard
      label={[title, t("weatherCard.uvIndex", { index }), band].join(" · ")}
      chart={
        hours.length > 0 && (
          <HourlyBars
            hours={hours}
            max={Math.max(FULL_BAR, index, ...hours.map(({ value }) => value))}
            height={CHART_HEIGHT}
            colorFor={(value) => uvColor(value, colors)}
            format={(value) => String(Math.round(value))}
          />
        )
      }
    >
      <CardLabel>{title}</CardLabel>
      <CardFigure icon={<FaIcon name="sun" size={17} color={uvColor(index, colors)} solid />}>
        {index}
      </CardFigure>
      <CardMeaning>{band}</CardMeaning>
    </OutlookCard>
  );
}
