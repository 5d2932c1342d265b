/*
 * Checks how weather replies are mapped, fetched, cached and logged, and the pure helpers that
 * turn them into texts, layouts and colours. Requests go through a stubbed `fetch`, which notes
 * the URL in `asked` and passes the request to `answer`, by default the local weather service
 * running in the same process. One fake clock serves the whole file: it starts at `NOW` and moves
 * on by an hour after each test. The store, the weather cache and the exchange log live on from
 * test to test, so the fetching tests rely on that hour and on coordinates of their own.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from "vitest";
import type { Translate } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { WeatherAlert } from "@/store/types";
import { contrastRatio } from "@/theme/colorMath";
import * as bold from "@/theme/palettes/bold";
import * as dark from "@/theme/palettes/dark";
import * as light from "@/theme/palettes/light";
import { getNightPalette } from "@/theme/palettes/night";
import type { M3Colors } from "@/theme/types";
import { weather as localService } from "../../services/weather";
import { alertIssues } from "./alertIssue";
import {
  connectingSegments,
  focusScrollOffset,
  indexOfHour,
  seriesOffsets,
} from "./cards/cardLayout";
import {
  humidityColor,
  precipColor,
  pressureSlopeColor,
  temperatureColor,
  textColor,
  uvColor,
} from "./colors";
import { formatHourLabel, formatTemperature } from "./format";
import { weatherNear } from "./freshness";
import { refreshWeather } from "./refresh";
import { activeAlerts } from "./service/alerts";
import { recordWeatherExchange, getWeatherExchanges } from "./service/exchanges";
import { clearWeatherCache, getWeather } from "./service/getWeather";
import { getWeatherAttribution, type WeatherAttribution } from "./service/getWeatherAttribution";
import { mapWorkerPayload } from "./service/mapWorkerPayload";
import { formatPlaceName } from "./sheet/usePlaceName";
import { whyNoWeather } from "./sheet/whyNoWeather";
import { shownWeather } from "./useWeather";
import { pressureTrendFromSeries } from "./vocabulary";

// Plain Node can't load the router.
vi.mock("expo-router/react-navigation", () => ({}));

/**
 * Months count from 0, so this is noon UTC on 23 December. It is the clock's value in the first
 * test only; later tests that need the current time call `Date.now()`.
 */
const NOW = Date.UTC(2026, 11, 23, 12);
const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
/**
 * The smallest usable `current` block. It has no felt temperature, so that becomes 4 as well, and
 * its wind direction of -90 has to be wrapped to 270.
 */
const current = { temperatureC: 4, windFromDeg: -90, windSpeedKph: 12 };
const asked: string[] = [];
let answer: (request: Request) => Response | Promise<Response> | null = localService;

beforeAll(() => void vi.useFakeTimers({ now: NOW }));
afterAll(() => void vi.useRealTimers());
beforeEach(() => {
  asked.length = 0;
  answer = localService;
  vi.spyOn(console, "warn").mockImplementation(() => {});
  // Being async, the stub turns an exception thrown by `answer` into a rejected promise, just as a
  // real `fetch` reports a lost network. The URL is noted before the answer, so failed requests
  // count too.
  vi.stubGlobal("fetch", async (url: string, init: RequestInit) => {
    asked.push(url);
    return answer(new Request(url, init));
  });
});
// An hour outlasts both the pause after a failure and the time for which weather counts as fresh,
// so neither holds back the requests of the next test.
afterEach(() => {
  vi.unstubAllGlobals();
  vi.advanceTimersByTime(HOUR_MS);
});

describe("a reply", () => {
  test("keeps its usable values", () => {
    // Bad values are repaired or dropped one at a time. Humidity 1.2 is limited to 1, the text "3"
    // is no UV index, and a wind from 725 becomes 725 - 720 = 5. Of the hours only the one
    // starting at 5 survives, and it takes its missing temperature from `current`. The alert
    // without an id goes, and the extreme one moves ahead of the minor one.
    const weather = mapWorkerPayload({
      current: { ...current, humidity: 1.2, uvIndex: "3", pressureTrend: "RISING" },
      hourly: [null, { startsAt: 0 }, { startsAt: 5, windFromDeg: 725 }, "noon"],
      alerts: [
        { id: "b", name: " Frost ", severity: "minor", expiresAt: 9 },
        { id: "", name: "No id" },
        {
          id: "a/?é",
          name: "Storm",
          severity: "Extreme",
          // Later than `Date` can represent.
          expiresAt: 1e16,
          detailsURL: "intent:#Intent;end",
        },
      ],
    });
    // `toMatchObject` ignores extra properties but compares the length of arrays, so this also
    // proves that the unusable hours and alerts are gone. `fetchedAt` is `NOW` because the reply
    // has none and the clock hasn't moved yet: a test placed before this one would break it.
    expect(weather).toMatchObject({
      feelsLikeC: 4,
      windFromDeg: 270,
      humidity: 1,
      uvIndex: null,
      pressureTrend: "rising",
      condition: "cloudy",
      fetchedAt: NOW,
      hourly: [{ startsAt: 5, windFromDeg: 5, temperatureC: 4, precipChance: 0 }],
      alerts: [
        { id: "a/?é", severity: "extreme", expiresAt: null, detailsURL: null },
        { id: "b", name: "Frost" },
      ],
    });
    // An extra property would pass the match above, so its absence needs a check of its own.
    expect(weather.hourly[0]).not.toHaveProperty("humidity");
    // An alert that expires at 9 is already over at 9, while one without an end stays active.
    expect(activeAlerts(weather.alerts, 9).map(({ id }) => id)).toEqual(["a/?é"]);
  });

  // In the last case the temperature is a text: it isn't converted to a number, so the required
  // field counts as missing.
  test.each([null, [], {}, { current: { ...current, temperatureC: "12" } }])(
    "%j is rejected",
    (reply) => {
      expect(() => mapWorkerPayload(reply)).toThrow("missing required fields");
    },
  );

  test.each([
    [404, "noCoverage"],
    [429, "other"],
    [502, "network"],
  ])("with status %s is a failure of kind %s", async (status, kind) => {
    answer = () => new Response("", { status });
    // Dividing the status gives each row its own longitude, such as 40.4 for 404, so no row can
    // meet a result kept for another.
    await expect(getWeather(50, status / 10, "en")).rejects.toMatchObject({ kind });
  });

  test("has a condition other than clouds for each code of the hosted service", () => {
    const codes =
      "BlowingDust Clear Foggy Haze MostlyClear MostlyCloudy PartlyCloudy Smoky Breezy Windy " +
      "Drizzle HeavyRain IsolatedThunderstorms Rain SunShowers ScatteredThunderstorms " +
      "StrongStorms Thunderstorms Frigid Hail Hot Flurries Sleet Snow SunFlurries WintryMix " +
      "Blizzard BlowingSnow FreezingDrizzle FreezingRain HeavySnow Hurricane TropicalStorm";
    // "cloudy" is also what a reply without a code gets, so a code that ends up there can't be
    // told from one that was forgotten. Filtering, rather than testing for a boolean, makes a
    // failure list the codes concerned.
    const isCloudy = (conditionCode: string) =>
      mapWorkerPayload({ current: { ...current, conditionCode }, fetchedAt: NOW }).condition ===
      "cloudy";
    expect(codes.split(" ").filter(isCloudy)).toEqual([]);
  });

  test("that times out or can't be read is a failure", async () => {
    // The first body isn't JSON. The second is, but its `hourly` isn't a list, which spoils the
    // whole reply, whereas a bad entry inside a list is merely dropped.
    for (const body of ["{", JSON.stringify({ current, hourly: "soon" })]) {
      answer = () => new Response(body);
      await expect(getWeather(50, 1, "en")).rejects.toMatchObject({ kind: "network" });
    }
    // This reply never comes: the promise settles only when the caller aborts the request.
    answer = ({ signal }) =>
      new Promise((_, reject) => signal.addEventListener("abort", () => reject(signal.reason)));
    // The expectation is attached before the clock moves. Otherwise the promise could reject while
    // nobody handles it, which Vitest reports as an error.
    const waiting = expect(getWeather(50, 1, "en")).rejects.toMatchObject({ kind: "network" });
    await vi.advanceTimersByTimeAsync(8000);
    await waiting;
  });
});

describe("the user's weather", () => {
  const standAt = (latitude: number) =>
    useAppStore.setState({
      sharedUserLocation: {
        latitude,
        longitude: 8,
        accuracy: 5,
        speed: 0,
        timestamp: Date.now(),
      },
    });

  // A step of 0.02° is about 2 km and keeps the weather; 47.1 is about 11 km from 47 and causes
  // the second request. The third comes from age alone, as the position stays the same for the 21
  // minutes.
  test("is fetched again when it is old or the user has moved far", async () => {
    standAt(47);
    await refreshWeather();
    standAt(47.02);
    await refreshWeather();
    expect(asked).toHaveLength(1);
    standAt(47.1);
    await refreshWeather();
    vi.advanceTimersByTime(21 * MINUTE_MS);
    await refreshWeather();
    expect(asked).toHaveLength(3);
    expect(useAppStore.getState().lastWeather).toMatchObject({ lat: 47.1, lng: 8 });
  });

  test("is not fetched for a minute after a failure, unless the pause is skipped", async () => {
    answer = () => new Response("", { status: 503 });
    // These places are over 100 km apart, so distance alone would call for three requests; the
    // pause holds back two.
    for (const latitude of [10, 11, 12]) {
      standAt(latitude);
      await refreshWeather();
    }
    expect(asked).toHaveLength(1);
    await refreshWeather({ skipPause: true });
    expect(asked).toHaveLength(2);
    vi.advanceTimersByTime(MINUTE_MS);
    await refreshWeather();
    expect(asked).toHaveLength(3);
    // The network is back before the position is known.
    useAppStore.setState({ sharedUserLocation: null });
    // Without a position nothing can be fetched, but the wish to skip the pause is kept. The next
    // plain refresh therefore asks at once, although the third failure has just started a new
    // pause.
    await refreshWeather({ skipPause: true });
    standAt(12);
    await refreshWeather();
    expect(asked).toHaveLength(4);
  });

  test("is not fetched for every position if the device's clock is ahead", async () => {
    // By the device's clock this reply is an hour old on arrival, so age alone would ask again at
    // every position. The expected result is one request per minute at most.
    answer = () => Response.json({ current, fetchedAt: Date.now() - HOUR_MS });
    for (const latitude of [30, 30.001, 30.002]) {
      standAt(latitude);
      await refreshWeather();
    }
    expect(asked).toHaveLength(1);
    vi.advanceTimersByTime(MINUTE_MS);
    await refreshWeather();
    expect(asked).toHaveLength(2);
  });

  test("is not fetched again while it is fresh", async () => {
    standAt(20);
    // `skipPause` lifts the pause after a failure, not the check for freshness, so the second call
    // sends nothing. `getWeather` for the same place is then answered from the cache until that is
    // cleared.
    await refreshWeather({ skipPause: true });
    await refreshWeather({ skipPause: true });
    expect(asked).toHaveLength(1);
    await getWeather(20, 8, "en");
    expect(asked).toHaveLength(1);
    clearWeatherCache();
    await getWeather(20, 8, "en");
    expect(asked).toHaveLength(2);
  });

  // Loading comes first, and an unknown place without an error gives no reason yet. A location
  // error counts only while the place is unknown: in the last row the place is known, so "denied"
  // is passed over and the card says it is offline.
  test.each([
    [{ isPending: true, isPlaceKnown: true, locationError: null }, null],
    [{ isPending: false, isPlaceKnown: false, locationError: null }, null],
    [
      { isPending: false, isPlaceKnown: false, locationError: "servicesDisabled" },
      "navigate.error.servicesOffTitle",
    ],
    [{ isPending: false, isPlaceKnown: true, locationError: "denied" }, "weatherCard.offline"],
  ] as const)("is missing because of %j: the card says %s", (now, reason) =>
    expect(whyNoWeather(now)).toBe(reason),
  );
});

test("hours are found by their start", () => {
  const hours = [10, 11, 12].map((startsAt) => ({ startsAt }));
  expect([12, 11, 9].map((startsAt) => indexOfHour(hours, startsAt))).toEqual([2, 1, null]);
});

test("the log keeps the last five exchanges, with shortened bodies", async () => {
  // Six good exchanges and the two failures below make eight. The log lists the newest first and
  // keeps five: both failures, `good` and two others. Every latitude is new, so the cache answers
  // none of them.
  for (const latitude of [60, 61, 62, 63, 64, 65]) await getWeather(latitude, 8, "en");
  answer = () => new Response("{");
  await expect(getWeather(66, 8, "en")).rejects.toThrow();
  answer = () => {
    throw new TypeError("No network");
  };
  await expect(getWeather(67, 8, "en")).rejects.toThrow();
  const [unanswered, unreadable, good, ...others] = getWeatherExchanges();
  expect(others).toHaveLength(2);
  expect(unanswered).toMatchObject({ status: null, body: null, error: "No network" });
  // The error stays null although `getWeather` rejected: the exchange itself succeeded, and only
  // its body was unusable.
  expect(unreadable).toMatchObject({ status: 200, body: "{", error: null });
  recordWeatherExchange({ ...good!, body: "x".repeat(200_001) });
  expect(getWeatherExchanges()[0]!.body).toMatch(/x\n…truncated at 200000 chars$/);
});

test("the provider's logos are fetched once, in the scale of the screen", async () => {
  const logos = { "logoLight@3x": "/light", "logoDark@3x": "/dark" };
  const urls = (attribution: WeatherAttribution | null) =>
    attribution && [attribution.logoLightUrl, attribution.logoDarkUrl];
  answer = () => Response.json({ "logoLight@3x": "/light" });
  // The dark logo is missing, so there is no attribution. That result isn't kept, which is why the
  // next call asks again and the total below is two.
  expect(await getWeatherAttribution("en", 2.625)).toBeNull();
  answer = () => Response.json(logos);
  const found = ["https://weatherkit.apple.com/light", "https://weatherkit.apple.com/dark"];
  // A screen scale of 2.625 takes the logos for 3x, so the call with scale 3 finds the same ones
  // without a request.
  expect(urls(await getWeatherAttribution("en", 2.625))).toEqual(found);
  expect(urls(await getWeatherAttribution("en", 3))).toEqual(found);
  expect(asked).toHaveLength(2);
  expect(await getWeatherAttribution("en", 2)).toBeNull();
});

// Both limits are inclusive: weather counts as aged after 20 minutes and disappears after 360.
// Once it is hidden, `stale` is false again, as there is nothing left to mark.
test.each([
  [20, true, false],
  [21, true, true],
  [360, true, true],
  [361, false, false],
])("%s minutes old: shown %s, as aged %s", (minutes, isShown, stale) => {
  const weather = mapWorkerPayload({ current, fetchedAt: NOW });
  const value = shownWeather(weather, NOW + minutes * MINUTE_MS);
  expect([value.weather !== null, value.stale]).toEqual([isShown, stale]);
});

test("weather from more than 50 km away isn't shown", () => {
  const last = { result: mapWorkerPayload({ current }), lat: 50, lng: 8 };
  const isShownAt = (latitude: number) => weatherNear(last, { latitude, longitude: 8 }) !== null;
  // Along a meridian 0.4° is about 44 km and 0.5° about 56 km. Without a position the distance
  // can't be judged, so the last result is returned as it is.
  expect([50.4, 50.5].map(isShownAt)).toEqual([true, false]);
  expect(weatherNear(last, null)).toBe(last.result);
});

test("times and temperatures are formatted briefly", () => {
  // The space before "PM" may be a narrow no-break one, depending on the locale data, so it is
  // replaced before comparing.
  const label = (minutes: number, locale = "en-US") =>
    formatHourLabel(new Date(2026, 0, 1, 15, minutes).getTime(), locale).replace(/\s/, " ");
  expect([label(0), label(30), label(0, "ko")]).toEqual(["3 PM", "3:30 PM", "오후 3:00"]);
  // -0.4 rounds to negative zero, which must not show a minus. The sign in "−3°" is the true minus
  // character, not a hyphen.
  expect([-0.4, -3.2, 21.4].map((celsius) => formatTemperature(celsius, "celsius"))).toEqual([
    "0°",
    "−3°",
    "21°",
  ]);
});

test("the pressure trend is that of the next three hours", () => {
  // The value three hours on is 1011.5, a fall of 1.5. The 1040 lies an hour further; if it were
  // counted, the trend would be rising.
  const series = [1013, 1012.5, 1012, 1011.5, 1040].map((value, i) => ({
    startsAt: i * HOUR_MS,
    value,
  }));
  expect(pressureTrendFromSeries(series)).toBe("falling");
  expect(pressureTrendFromSeries(series.slice(0, 1))).toBeNull();
});

test("a place name has its region or country", () => {
  // The region is passed over when it is empty or repeats the city, and the country takes its
  // place unless it repeats the city too, as with Monaco.
  const names = [
    { city: "Bergen", region: "Vestland", country: "Norway" },
    { city: "Berlin", region: "Berlin", country: "Germany" },
    { region: "Bavaria", country: "Germany" },
    { city: "Monaco", region: "", country: "Monaco" },
    { city: null, country: "Fiji" },
    {},
  ].map(formatPlaceName);
  expect(names).toEqual([
    "Bergen, Vestland",
    "Berlin, Germany",
    "Bavaria, Germany",
    "Monaco",
    "Fiji",
    null,
  ]);
});

test("an alert tells its end and the number of further alerts", () => {
  const t = ((key: string, values: object) =>
    [key, ...Object.values(values)].join(" ")) as Translate;
  const now = new Date(2026, 0, 1, 12).getTime();
  const alert = (id: string, hours: number | null): WeatherAlert => ({
    id,
    name: "Gale",
    severity: "severe",
    source: null,
    expiresAt: hours && now + hours * HOUR_MS,
    detailsURL: null,
  });
  const messages = (...alerts: WeatherAlert[]) =>
    alertIssues(alerts, now, t, "en-GB").map(({ key, message }) => [
      key,
      message.replaceAll("\u00a0", " "),
    ]);
  // Several alerts give a single issue: it carries the first alert's name and key and counts the
  // rest. An end on another day, as 26 hours from noon on Thursday, also gets its weekday.
  expect(messages(alert("a", 2), alert("b", 3))).toEqual([
    ["weatherAlert:a", "Gale · weatherAlert.until 14:00 · weatherAlert.more 1"],
  ]);
  expect(messages(alert("é/?", 26))).toEqual([
    ["weatherAlert:é/?", "Gale · weatherAlert.until Fri 14:00"],
  ]);
  expect(messages(alert("c", null))).toEqual([["weatherAlert:c", "Gale"]]);
  expect(messages()).toEqual([]);
});

test("high values stand above low ones; a small span stays near the middle", () => {
  expect(seriesOffsets([5, 10, 0], 32)).toEqual([16, 0, 32]);
  expect(seriesOffsets([7, 7], 32)).toEqual([16, 16]);
  // The third argument is the smallest span of values. Here 4 units fill 32 px, so 8 px each, and
  // the middle of 1009.5 sits at 16: the values land 4 px below and above it.
  expect(seriesOffsets([1009, 1010], 32, 4)).toEqual([20, 12]);
});

test("lines join the centres of neighbouring labels and stop short of the labels", () => {
  const widths = [30, 30, 62, 62, undefined, 30];
  // Each line is cut by half the label's width plus the gap, measured along x. From label 0 that
  // is 15 + 5 = 20, so the line runs from 20 to 64 - 20 = 44. The second line slopes, so its y
  // moves along: it leaves label 1 at 84, 30 and ends 31 + 5 = 36 before label 2, at 92, 38.
  const segments = connectingSegments({
    count: widths.length,
    centerX: (i) => 64 * i,
    centerY: (i) => (i < 2 ? 10 : 74),
    labelWidth: (i) => widths[i],
    gap: 5,
  });
  // There is no room between labels 2 and 3, and label 4 isn't measured yet.
  expect(segments).toEqual([
    { from: 0, x1: 20, y1: 10, x2: 44, y2: 10 },
    { from: 1, x1: 84, y1: 30, x2: 92, y2: 38 },
  ]);
});

// The hour is centred, within the limits of the scroll range. Hour 7 has its centre at 7.5 * 64 =
// 480, less half the viewport gives 380. Hour 11 would need 636, but the content ends at 768 - 200
// = 568. A viewport of width 0 gives 0.
test.each([
  [1, 192, 0],
  [7, 200, 380],
  [11, 200, 568],
  [5, 0, 0],
])("hour %s of 12 in a viewport of %s px is in view at %s", (index, viewportWidth, offset) =>
  expect(focusScrollOffset({ index, count: 12, columnWidth: 64, viewportWidth })).toBe(offset),
);

test("colours are interpolated between their stops, and constant in night mode", () => {
  const palette = dark.GREEN_DARK;
  const temperatures = [-40, 0, 25, 45].map((celsius) => temperatureColor(celsius, palette));
  expect(temperatures).toEqual(["#4a5fc1", "#42afd6", "#eb9a40", "#e0453c"]);
  // Fractions outside 0 to 1 take the colour of the nearer end. Between the ends each channel is
  // linear: red goes from 144 to 21, so 0.5 gives 82.5, rounded to 83, which is 53 in hexadecimal.
  const humidities = [-1, 0.5, 0.85, 2].map((fraction) => humidityColor(fraction, palette));
  expect(humidities).toEqual(["#90caf9", "#5398dd", "#2774c9", "#1565c0"]);
  const night = getNightPalette();
  expect([temperatureColor(45, night), humidityColor(0, night)]).toEqual([
    night.primary,
    night.primary,
  ]);
});

test("coloured texts have enough contrast in every theme", () => {
  const texts = (palette: M3Colors) =>
    [0, 4, 7, 9, 12]
      .map((index) => uvColor(index, palette))
      .concat(
        precipColor(palette),
        pressureSlopeColor(-1, palette),
        pressureSlopeColor(0, palette),
      );
  // Reading the exports of the palette modules includes a newly added palette by itself, but it
  // also means that everything these modules export must be a palette.
  for (const palette of [...Object.values(bold), ...Object.values(light), ...Object.values(dark)]) {
    for (const color of texts(palette)) {
      const contrast = contrastRatio(textColor(color, palette), palette.surfaceContainerHighest);
      expect(contrast).toBeGreaterThanOrEqual(4.5);
    }
  }
});
