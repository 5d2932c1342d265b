/*
 * Draws the UV module card: the rounded index and its band on the left, the hourly bars on the
 * right. useModuleChart supplies the hours and the look of the chart, and this component adds
 * scale, colours and number format. The label for screen readers repeats the visible texts, as
 * ModuleCard is read as a single element.
 */
import { useT } from "@/i18n";
import type { WeatherSnapshot } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { textColor, uvColor } from "@/weather/colors";
import { HourlyBars } from "@/weather/strip/HourlyBars";
import { uvBand } from "@/weather/vocabulary";
import { CARD_SPLIT } from "./cardLayout";
import { CardLabel, CardLine1, CardLine2, CardStack } from "./CardLines";
import { ModuleCard } from "./ModuleCard";
import { useModuleChart } from "./useModuleChart";

/** UV index of a full bar, unless an hour exceeds it. */
const FULL_BAR = 11;

interface Props {
  weather: WeatherSnapshot;
  now: number;
  focusAt?: number | null;
}

export function UvModuleCard({ weather, now, focusAt }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const chart = useModuleChart(weather, now, "uvIndex");
  const title = t("weatherModules.uv.title");
  // Only null means unavailable; an index of 0, usual at night, is drawn. The return has to follow
  // the hooks, whose order must not change between renders.
  if (weather.uvIndex === null) return <ModuleCard title={title} unavailable />;
  const index = Math.round(weather.uvIndex);
  const band = t(`weatherCard.uv.${uvBand(index)}`);
  // `chart` is spread first, so a property set after it would win over one of the same name.
  return (
    <ModuleCard
      title={title}
      accessibilityLabel={[title, t("weatherCard.uvIndex", { index }), band].join(" · ")}
      split={CARD_SPLIT}
      bleedRight
      primary={
        <CardStack>
          <CardLabel>{title}</CardLabel>
          <CardLine1 color={textColor(uvColor(index, colors), colors)}>{String(index)}</CardLine1>
          <CardLine2>{band}</CardLine2>
        </CardStack>
      }
      secondary={
        <HourlyBars
          {...chart}
          focusAt={focusAt}
          max={Math.max(FULL_BAR, index, ...chart.hours.map(({ value }) => value))}
          colorFor={(value) => uvColor(value, colors)}
          formatValue={(value) => String(Math.round(value))}
          tintValue
        />
      }
    />
  );
}
