/*
 * Shows the current pressure, its tendency and, if known, the visibility on a card with an hourly
 * chart. Values arrive in hPa and metres and are converted to the user's units for display. The
 * tendency selects glyph, colour and wording together, and the card's label joins the same texts
 * that are shown.
 */
import { useT } from "@/i18n";
import type { WeatherSnapshot } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useUnits } from "@/ui/useUnits";
import { pressureSlopeColor } from "@/weather/colors";
import { formatPressure } from "@/weather/format";
import { HourlyLine } from "@/weather/strip/HourlyLine";
import { pressureTendency } from "@/weather/vocabulary";
import { CardFigure, CardMeaning, CardNote } from "./CardTexts";
import { CHART_HEIGHT, OutlookCard, UnavailableCard } from "./ModuleCard";
import { useHourValues } from "./useHourValues";

/**
 * Only the sign of these slopes is meant. The chart passes its own slopes per hour to the same
 * colour function, so icon and line share one scheme.
 */
const TENDENCIES = {
  rising: { glyph: "arrow-trend-up", slope: 1 },
  falling: { glyph: "arrow-trend-down", slope: -1 },
  steady: { glyph: "minus", slope: 0 },
} as const;

/** Smaller pressure changes don't fill the chart's height. */
const LEAST_SPAN_HPA = 4;

export function BarometerCard({ weather, now }: { weather: WeatherSnapshot; now: number }) {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  // May be empty, and then the card has no chart.
  const hours = useHourValues(weather.hourly, now, "pressureHpa");
  const title = t("weatherModules.barometer.title");
  const { pressureHpa, visibilityM } = weather;
  // This exit has to come after the hooks, which must run in the same order at every render.
  if (pressureHpa === null) return <UnavailableCard title={title} />;
  const { value, unit } = formatPressure(pressureHpa, units.system);
  // The hourly values decide first, then the trend stored in the snapshot, and "steady" stands in
  // if neither gives one.
  const tendency = pressureTendency(hours) ?? weather.pressureTrend ?? "steady";
  const { glyph, slope } = TENDENCIES[tendency];
  const trendColor = pressureSlopeColor(slope, colors);
  // Only null counts as missing, so a visibility of 0 metres is still formatted.
  const visibility =
    visibilityM === null
      ? null
      : t("weatherCard.visibility", { dist: units.distance(visibilityM) });
  const trend = t(`weatherCard.pressure.${tendency}`);
  return (
    <OutlookCard
      label={[title, `${value} ${unit}`, trend, ...(visibility ? [visibility] : [])].join(" · ")}
      chart={
        hours.length > 0 && (
          <HourlyLine
            hours={hours}
            height={CHART_HEIGHT}
            leastSpan={LEAST_SPAN_HPA}
            colorForSlope={(perHour) => pressureSlopeColor(perHour, colors)}
            format={(hPa) => formatPressure(hPa, units.system).value}
          />
        )
      }
    >
      <CardFigure unit={unit}>{value}</CardFigure>
      <CardMeaning icon={<FaIcon name={glyph} size={11} color={trendColor} solid />}>
        {trend}
      </CardMeaning>
      {visibility && <CardNote>{visibility}</CardNote>}
    </OutlookCard>
  );
}
