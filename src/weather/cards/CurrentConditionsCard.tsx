/*
 * Shows the current weather beside a timeline of the coming hours, or a placeholder while there is
 * no weather. A single start time, given or taken from the minute clock, decides which hours
 * remain, and these feed both the timeline and its spoken summary. Stale weather is drawn fainter
 * and shows its age on the third line. The card measures where the timeline begins, so that the
 * focus marker can be reported relative to the card.
 */
import { useMemo, useState } from "react";
import { StyleSheet, View } from "react-native";
import type { SharedValue } from "react-native-reanimated";
import type { TemperatureUnit } from "@/geo/units";
import { getTimeLocale, useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { listed } from "@/i18n/listed";
import { formatRelativeTime } from "@/i18n/relativeTime";
import { LAST_KNOWN_OPACITY } from "@/location/freshness/freshness";
import type { WeatherSnapshot } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { useMinuteClock } from "@/ui/useClock";
import { feelsLikeDelta, formatHourLabel, formatTemperature } from "@/weather/format";
import { type Milestone, WeatherTimeline } from "@/weather/strip/WeatherTimeline";
import { CONDITION_LABEL_KEY, TIMELINE_HOURS, upcomingHours } from "@/weather/vocabulary";
import { WeatherGlyph } from "@/weather/WeatherGlyph";
import { CARD_COLUMN_GAP, CARD_PADDING, CARD_SPLIT } from "./cardLayout";
import { CardLine1, CardLine2, CardLine3, CardStack } from "./CardLines";
import { MODULE_CARD_RADIUS } from "./ModuleCard";
import { WeatherCardPlaceholder } from "./WeatherCardPlaceholder";

export const CONDITIONS_CARD_HEIGHT = 120;

interface Props {
  weather: WeatherSnapshot | null;
  /**
   * Dims the card and puts the age of the data on the third line, ahead of the place name and the
   * felt temperature.
   */
  stale: boolean;
  temperatureUnit: TemperatureUnit;
  height?: number;
  milestone?: Milestone | null;
  focusAt?: number | null;
  /** Receives the centre of the focused hour, from the card's left edge. */
  focusMarkerX?: SharedValue<number>;
  /** Earlier hours are left out; the current time by default. */
  now?: number;
  /**
   * Matters only while weather is null, when it tells the placeholder whether to show loading.
   */
  pending?: boolean;
  /** Name of the place, shown instead of the "feels like" line. */
  destinationLabel?: string | undefined;
}

/** Current conditions beside those of the coming hours. */
export function CurrentConditionsCard({
  weather,
  stale,
  temperatureUnit,
  height = CONDITIONS_CARD_HEIGHT,
  milestone = null,
  focusAt = null,
  focusMarkerX,
  now,
  pending = false,
  destinationLabel,
}: Props) {
  const t = useT();
  const { surfaceContainerHighest: backgroundColor } = useM3Colors();
  // The clock is needed in two cases: to tell the age of stale weather, and as the start time when
  // the caller gives none.
  const clock = useMinuteClock(stale || now === undefined);
  const from = now ?? clock;
  // Without weather the list is empty instead of the hook being skipped, as hooks must run on
  // every render.
  const hours = useMemo(
    () => (weather ? upcomingHours(weather.hourly, TIMELINE_HOURS, from) : []),
    [weather, from],
  );
  // Left edge of the timeline within the card, set by onLayout. It is 0 until the first layout,
  // then goes to WeatherTimeline as the origin for focusMarkerX.
  const [timelineX, setTimelineX] = useState(0);
  if (!weather) return <WeatherCardPlaceholder height={height} loading={pending} />;

  const { temperatureC, feelsLikeC, fetchedAt } = weather;
  const condition = t(CONDITION_LABEL_KEY[weather.condition]);
  const temperature = formatTemperature(temperatureC, temperatureUnit);
  // False when feelsLikeDelta returns null, so the line is shown only if there is a difference to
  // report.
  const feelsLike =
    feelsLikeDelta(temperatureC, feelsLikeC, temperatureUnit) !== null &&
    t("weatherCard.feelsLike", { temp: formatTemperature(feelsLikeC, temperatureUnit) });
  // The age is measured against the clock and not against now, which the caller may set to another
  // time. For fresh weather an empty place name falls through to the felt temperature.
  const line3 = stale
    ? t("weatherCard.updatedAgo", { time: formatRelativeTime(fetchedAt, clock, t) })
    : destinationLabel || feelsLike;
  const spoken = [condition, temperature, line3, hours.length > 0 && t("weatherCard.hourlyA11y")];
  const timeLocale = getTimeLocale();
  // Keeps only the hours at which the condition changes, so a screen reader doesn't read out every
  // hour. The first hour has no predecessor and is always kept. For clear, clear, rain, rain,
  // clear this leaves the first, third and fifth.
  const changes = hours.filter((hour, i) => hour.condition !== hours[i - 1]?.condition);
  const spokenHours = changes.map((hour) =>
    [
      formatHourLabel(hour.startsAt, timeLocale),
      t(CONDITION_LABEL_KEY[hour.condition]),
      formatTemperature(hour.temperatureC, temperatureUnit),
    ].join(" "),
  );
  // The two halves are separate accessible elements, so a screen reader can stop at the current
  // weather without going through the hours. The height is a minimum: larger system text can make
  // the card grow, while the timeline keeps its height less the padding.
  return (
    <View
      style={[
        styles.card,
        // In right-to-left layouts the timeline's first hour is at this edge.
        IS_RTL && styles.padded,
        stale && styles.stale,
        { minHeight: height, backgroundColor },
      ]}
    >
      <View
        accessible
        role="img"
        aria-label={spoken.filter(Boolean).join(" · ")}
        style={{ flex: CARD_SPLIT[0] }}
      >
        <CardStack>
          <CardLine1 icon={<WeatherGlyph size={30} {...weather} />}>{temperature}</CardLine1>
          <CardLine2>{condition}</CardLine2>
          {line3 && <CardLine3>{line3}</CardLine3>}
        </CardStack>
      </View>
      {hours.length > 0 && (
        <View
          accessible
          role="img"
          aria-label={listed(spokenHours)}
          onLayout={({ nativeEvent }) => setTimelineX(nativeEvent.layout.x)}
          style={{ flex: CARD_SPLIT[1] }}
        >
          <WeatherTimeline
            hours={hours}
            temperatureUnit={temperatureUnit}
            timeLocale={timeLocale}
            height={height - 2 * CARD_PADDING}
            fadeTo={backgroundColor}
            milestone={milestone}
            focusAt={focusAt}
            focusMarkerX={focusMarkerX}
            focusMarkerOriginX={timelineX}
          />
        </View>
      )}
    </View>
  );
}

/**
 * There is no padding at the end by default, so the timeline runs up to the card's edge, where
 * overflow hidden clips it to the rounded corners.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: "row",
    alignItems: "center",
    gap: CARD_COLUMN_GAP,
    paddingVertical: CARD_PADDING,
    paddingStart: CARD_PADDING,
    borderRadius: MODULE_CARD_RADIUS,
    overflow: "hidden",
  },
  padded: { paddingEnd: CARD_PADDING },
  stale: { opacity: LAST_KNOWN_OPACITY },
});
