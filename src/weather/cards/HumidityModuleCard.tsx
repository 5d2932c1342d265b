/*
 * Draws the humidity card: a text column with the current value and, when known, the dew point,
 * beside a bar chart of the coming hours. One snapshot feeds both sides; useModuleChart turns its
 * hourly list into chart properties, and humidityColor tints icon and bars on the same scale.
 * Humidity stays a fraction, with 1 as a full bar, and becomes a percentage only as text.
 */
import type { TemperatureUnit } from "@/geo/units";
import { useT } from "@/i18n";
import type { WeatherSnapshot } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { humidityColor } from "@/weather/colors";
import { formatHumidity, formatTemperature } from "@/weather/format";
import { HourlyBars } from "@/weather/strip/HourlyBars";
import { CARD_SPLIT } from "./cardLayout";
import { CardLabel, CardLine1, CardLine3, CardStack } from "./CardLines";
import { ModuleCard } from "./ModuleCard";
import { useModuleChart } from "./useModuleChart";

interface Props {
  weather: WeatherSnapshot;
  temperatureUnit: TemperatureUnit;
  now: number;
  focusAt?: number | null;
}

export function HumidityModuleCard({ weather, temperatureUnit, now, focusAt }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const chart = useModuleChart(weather, now, "humidity");
  const title = t("weatherModules.humidity.title");
  const { humidity, dewPointC } = weather;
  // Stays below the hooks, because React needs the same hooks in the same order on each render,
  // also when the value appears or disappears. The test is for null, so a humidity of 0 still gets
  // the full card.
  if (humidity === null) return <ModuleCard title={title} unavailable />;
  return (
    <ModuleCard
      title={title}
      accessibilityLabel={`${title} · ${formatHumidity(humidity)}`}
      split={CARD_SPLIT}
      bleedRight
      primary={
        <CardStack>
          <CardLabel>{title}</CardLabel>
          <CardLine1
            icon={<FaIcon name="droplet" size={17} color={humidityColor(humidity, colors)} solid />}
          >
            {formatHumidity(humidity)}
          </CardLine1>
          {dewPointC !== null && (
            <CardLine3>
              {t("weatherCard.dewPoint", { temp: formatTemperature(dewPointC, temperatureUnit) })}
            </CardLine3>
          )}
        </CardStack>
      }
      secondary={
        <HourlyBars
          {...chart}
          focusAt={focusAt}
          max={1}
          colorFor={(value) => humidityColor(value, colors)}
          formatValue={formatHumidity}
        />
      }
    />
  );
}
