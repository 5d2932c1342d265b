/*
 * Shows the current humidity and dew point beside hourly bars. Figure and bars share humidityColor
 * and formatPercent, so equal values look and read the same in both halves.
 */
import { useT } from "@/i18n";
import type { WeatherSnapshot } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { humidityColor } from "@/weather/colors";
import { formatPercent, formatTemperature } from "@/weather/format";
import { HourlyBars } from "@/weather/strip/HourlyBars";
import { useTemperatureUnit } from "@/weather/useTemperatureUnit";
import { CardFigure, CardLabel, CardNote } from "./CardTexts";
import { CHART_HEIGHT, OutlookCard, UnavailableCard } from "./ModuleCard";
import { useHourValues } from "./useHourValues";

export function HumidityCard({ weather, now }: { weather: WeatherSnapshot; now: number }) {
  const t = useT();
  const colors = useM3Colors();
  const unit = useTemperatureUnit();
  const hours = useHourValues(weather.hourly, now, "humidity");
  const title = t("weatherModules.humidity.title");
  const { humidity, dewPointC } = weather;
  // Placed after the hooks, which must run on every render. Only null means missing, so a humidity
  // of 0 is still shown.
  if (humidity === null) return <UnavailableCard title={title} />;
  // Humidity is a fraction: the bars have a fixed maximum of 1, so their heights compare against
  // full saturation and not against the highest hour. Without hours there is no chart, and a
  // missing dew point removes only its own line.
  return (
    <OutlookCard
      label={[title, formatPercent(humidity)].join(" · ")}
      chart={
        hours.length > 0 && (
          <HourlyBars
            hours={hours}
            max={1}
            height={CHART_HEIGHT}
            colorFor={(value) => humidityColor(value, colors)}
            format={formatPercent}
          />
        )
      }
    >
      <CardLabel>{title}</CardLabel>
      <CardFigure
        icon={<FaIcon name="droplet" size={17} color={humidityColor(humidity, colors)} solid />}
      >
        {formatPercent(humidity)}
      </CardFigure>
      {dewPointC !== null && (
        <CardNote>
          {t("weatherCard.dewPoint", { temp: formatTemperature(dewPointC, unit) })}
        </CardNote>
      )}
    </OutlookCard>
  );
}
