/*
 * Shows the weather sheet: a header, an arrow, the cards and, with enough hours, a slider.
 * `SheetContent` owns the state they share. The slider stores the start of the chosen hour, from
 * which the focused index and `focusAt` are derived on each render, so slider and cards follow the
 * same hour. Refreshing is left to a sibling that renders nothing.
 */
import { useEffect, useMemo, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSharedValue } from "react-native-reanimated";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { markRtl } from "@/i18n/readingOrder";
import { formatRelativeTime } from "@/i18n/relativeTime";
import { whyNoLocation } from "@/location/locationErrors";
import { onAppStateChange } from "@/platform/appState";
import { IS_WEATHER_SAMPLE } from "@/platform/buildSettings";
import { useAppStore } from "@/store/appStore";
import { fixtureNowMs } from "@/store/screenshotMode";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { Text } from "@/ui/text/Text";
import { indexOfHour } from "@/weather/cards/cardLayout";
import { refreshWeather } from "@/weather/refresh";
import { type Swipe, SwipeContext } from "@/weather/strip/swipes";
import { useWeatherPending, useWeatherValue, useWeatherRefresh } from "@/weather/useWeather";
import { TIMELINE_HOURS, upcomingHours } from "@/weather/vocabulary";
import { FocusArrow } from "./FocusArrow";
import { HourSlider } from "./HourSlider";
import { usePlaceName } from "./usePlaceName";
import { useRoundedLocation } from "./useRoundedLocation";
import { WeatherCards } from "./WeatherCards";
import { whyNoWeather } from "./whyNoWeather";

/** With fewer hours there is no slider. */
const MIN_HOURS_TO_SLIDE = 3;

interface Props {
  /**
   * Also switches the refreshing: it runs only for a visible sheet.
   */
  visible: boolean;
  onClose: () => void;
}

/** The weather at the user's position, now and in the coming hours. */
export function WeatherSheet({ visible, onClose }: Props) {
  const t = useT();
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      accessibilityLabel={t("compass.weatherSheetTitle")}
    >
      <WeatherSheetRefreshGate active={visible} />
      <SheetContent />
    </BottomSheet>
  );
}

/** Refreshes the weather. Apart from the content, which new positions then don't render again. */
function WeatherSheetRefreshGate({ active }: { active: boolean }) {
  // Opening the sheet retries after a failure.
  useEffect(() => {
    // Runs whenever `active` turns true, not on each render. The promise is deliberately not
    // awaited, as an effect can't wait for it.
    if (active) void refreshWeather({ skipPause: true });
  }, [active]);
  // Called outside any condition, as hooks must be; `active` is what switches it.
  useWeatherRefresh(active, true);
  return null;
}

function SheetContent() {
  const { primary } = useM3Colors();
  // One time for all cards, until the app returns to the foreground.
  const [now, setNow] = useState(fixtureNowMs);
  // The arrow function returns what `onAppStateChange` returns, which React then calls as the
  // cleanup on unmount.
  useEffect(
    () =>
      onAppStateChange((state) => {
        // A new `now` recomputes the coming hours, the cards and the age in the header together.
        if (state === "active") setNow(fixtureNowMs());
      }),
    [],
  );
  /** Start of the hour chosen with the slider; null until it is touched. */
  const [chosenAt, setChosenAt] = useState<number | null>(null);
  // NaN means no position yet, which keeps the arrow hidden until a number is set.
  const focusMarkerX = useSharedValue(NaN);
  // Shared through context by everything inside the cards, so it isn't passed as a prop.
  const swipe = useSharedValue<Swipe | null>(null);
  const { weather, stale } = useWeatherValue(true);
  const location = useRoundedLocation();
  const locationError = useAppStore(whyNoLocation);
  const isPending = useWeatherPending();
  // Worked out even when there is weather; the cards use it only in their placeholders.
  const reason = whyNoWeather({ isPending, isPlaceKnown: location !== null, locationError });
  // Memoized so that moving the slider, which renders this component again, neither filters the
  // hours anew nor gives the slider a new array.
  const hours = useMemo(
    () => (weather ? upcomingHours(weather.hourly, TIMELINE_HOURS, now) : []),
    [weather, now],
  );
  // The choice is kept as a time, not an index, because the list moves on. If 17:00 was chosen at
  // index 3 and the list later starts an hour later, 17:00 is found at index 2 and stays chosen.
  // Without a choice, or when the lookup finds nothing, the focus is on the first hour.
  const focusedIndex = (chosenAt !== null && indexOfHour(hours, chosenAt)) || 0;
  // Null only when the list is empty. Before the slider is touched this is already the first hour,
  // so the arrow's visibility has to depend on `chosenAt` instead.
  const focusAt = hours[focusedIndex]?.startsAt ?? null;
  return (
    <>
      <Header fetchedAt={weather && stale ? weather.fetchedAt : null} now={now} />
      <FocusArrow
        x={focusMarkerX}
        visible={chosenAt !== null && weather !== null}
        color={primary}
      />
      <SwipeContext value={swipe}>
        <WeatherCards {...{ weather, stale, location, now, focusAt, focusMarkerX, reason }} />
      </SwipeContext>
      {hours.length >= MIN_HOURS_TO_SLIDE && (
        <HourSlider
          hours={hours}
          focusedIndex={focusedIndex}
          onFocus={(index) => setChosenAt(hours[index]!.startsAt)}
        />
      )}
    </>
  );
}

interface HeaderProps {
  /** Time of the last update, if the weather is stale. */
  fetchedAt: number | null;
  /**
   * The same time the cards use, so the age stands still with them until the app returns to the
   * foreground.
   */
  now: number;
}

function Header({ fetchedAt, now }: HeaderProps) {
  const t = useT();
  // Undefined without an active fixture.
  const fixtureName = useAppStore((state) => state.activeFixture?.display.placeName);
  // A fixture's name turns the lookup off, so no geocoder is asked. The hook itself still has to
  // run on every render, hence the flag instead of a condition.
  const placeName = usePlaceName(fixtureName === undefined) ?? fixtureName;
  const colors = useM3Colors();
  return (
    <View style={styles.header}>
      <View style={styles.titles}>
        <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
          {t("compass.weatherSheetTitle")}
        </Text>
        {placeName && (
          <View style={styles.place}>
            <FaIcon name="location-dot" size={14} color={colors.onSurfaceVariant} solid />
            <Text numberOfLines={1} style={[styles.placeName, { color: colors.onSurfaceVariant }]}>
              {IS_RTL ? markRtl(placeName) : placeName}
            </Text>
          </View>
        )}
        {IS_WEATHER_SAMPLE && (
          <Text style={[styles.sample, { color: colors.onSurfaceVariant }]}>
            {t("weatherCard.sample")}
          </Text>
        )}
      </View>
      {fetchedAt !== null && (
        <Text style={[styles.age, { color: colors.onSurfaceVariant }]}>
          {t("weatherCard.updatedAgo", { time: formatRelativeTime(fetchedAt, now, t) })}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: "row", gap: 12, marginBottom: 20 },
  titles: { flex: 1, gap: 4 },
  title: { fontFamily: Fonts.semiBold, fontSize: 22, lineHeight: 28 },
  place: { flexDirection: "row", alignItems: "center", gap: 5 },
  placeName: { flexShrink: 1, fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
  sample: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  age: { marginTop: 6, fontFamily: Fonts.medium, fontSize: 12, lineHeight: 16 },
});
