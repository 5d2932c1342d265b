/*
 * Shows the current air pressure beside a line chart of the hourly pressures. The chart data from
 * useModuleChart serves twice: the trend is read from its hours, and the whole object is spread
 * into HourlyLine. Trend text, glyph and line colours all go through pressureSlopeColor, so both
 * halves of the card share one colour scale. Without a current pressure, the card falls back to
 * its unavailable form.
 */
import { formatDistanceParts } from "@/geo/format";
import type { UnitSystem } from "@/geo/types";
import { useT } from "@/i18n";
import type { WeatherSnapshot } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { pressureSlopeColor, textColor } from "@/weather/colors";
import { formatPressure, formatPressureParts } from "@/weather/format";
import { HourlyLine } from "@/weather/strip/HourlyLine";
import { pressureTrendFromSeries, pressureTrendKey } from "@/weather/vocabulary";
import { CARD_SPLIT } from "./cardLayout";
import { CardLine1, CardLine2, CardLine3, CardStack } from "./CardLines";
import { ModuleCard } from "./ModuleCard";
import { useModuleChart } from "./useModuleChart";

/**
 * The slopes carry only a direction, 1, -1 or 0. They let the trend glyph use the colour function
 * that the chart calls with its slope per hour.
 */
const TRENDS = {
  rising: { glyph: "arrow-trend-up", slope: 1 },
  falling: { glyph: "arrow-trend-down", slope: -1 },
  steady: { glyph: "minus", slope: 0 },
} as const;
/** Smaller pressure changes don't fill the chart's height. */
const MIN_SPAN_HPA = 4;

interface Props {
  weather: WeatherSnapshot;
  unitSystem: UnitSystem;
  now: number;
  focusAt?: number | null;
}

export function BarometerModuleCard({ weather, unitSystem, now, focusAt }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const chart = useModuleChart(weather, now, "pressureHpa");
  const title = t("weatherModules.barometer.title");
  const { pressureHpa, visibilityM } = weather;
  // This return has to stay below the hooks, because React needs them to run in the same order on
  // every render. A pressure of 0 would still be shown, since only null counts as missing.
  if (pressureHpa === null) return <ModuleCard title={title} unavailable />;
  const { value, unit } = formatPressureParts(pressureHpa, unitSystem);
  // The trend computed from the hours wins, so that words and chart agree; the snapshot's own
  // trend is used only when the series yields none.
  const trend = pressureTrendFromSeries(chart.hours) ?? weather.pressureTrend;
  // Without any trend the glyph is that of "steady", while pressureTrendKey further down still
  // receives the missing value and picks the words itself.
  const { glyph, slope } = TRENDS[trend ?? "steady"];
  const trendColor = pressureSlopeColor(slope, colors);
  // A visibility of 0 m is kept and shown; only null drops the third line.
  const visibility = visibilityM === null ? null : formatDistanceParts(visibilityM, unitSystem);
  const spoken = [
    title,
    formatPressure(pressureHpa, unitSystem),
    visibility && t("weatherCard.visibility", { dist: `${visibility.value} ${visibility.unit}` }),
  ];
  return (
    <ModuleCard
      title={title}
      accessibilityLabel={spoken.filter(Boolean).join(" · ")}
      split={CARD_SPLIT}
      bleedRight
      primary={
        <CardStack>
          <CardLine1 unit={unit}>{value}</CardLine1>
          <CardLine2
            color={textColor(trendColor, colors)}
            icon={<FaIcon name={glyph} size={11} color={trendColor} solid />}
          >
            {t(pressureTrendKey(trend))}
          </CardLine2>
          {visibility && (
            <CardLine3 unit={visibility.unit}>
              {t("weatherCard.visibility", { dist: visibility.value })}
            </CardLine3>
          )}
        </CardStack>
      }
      secondary={
        <HourlyLine
          {...chart}
          focusAt={focusAt}
          minSpan={MIN_SPAN_HPA}
          colorForSlope={(perHour) => pressureSlopeColor(perHour, colors)}
          formatValue={(hPa) => formatPressureParts(hPa, unitSystem).value}
        />
      }
    />
  );
}
