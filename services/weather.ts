/**
 * Generated weather that fits the place, the season and the hour. A few places have special
 * replies.
 */

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
const HOURS = 24;

/** Special replies, by whole degrees of latitude and longitude. */
const SAMPLES: Record<string, (weather: object, now: number) => Response | Promise<Response>> = {
  // The Gulf of Guinea.
  "0,0": () => new Response("No weather here", { status: 404 }),
  "1,0": () => new Response("Out of order", { status: 503 }),
  "2,0": async (weather) => {
    // A reply this late lets a caller's handling of slow answers be tried.
    await new Promise((resolve) => setTimeout(resolve, 12_000));
    return Response.json(weather);
  },
  "3,0": () => new Response("{", { headers: { "content-type": "application/json" } }),
  // The Bernese Alps.
  "46,7": (weather, now) =>
    Response.json({
      ...weather,
      alerts: [
        {
          id: `gale-${Math.floor(now / DAY_MS)}`,
          name: "Gale warning above 2000\u00a0m",
          severity: "severe",
          source: "Sample",
          expiresAt: (Math.floor(now / (6 * HOUR_MS)) + 2) * 6 * HOUR_MS,
        },
      ],
    }),
};

/** A value from 0 to 1 that changes slowly with the time; differs by place and subject. */
function drift(place: number, subject: number, hours: number): number {
  const wave = (period: number, seed: number) =>
    Math.sin((2 * Math.PI * hours) / period + place * seed);
  // The weights keep the sum between 0 and 1. For subject 1 the periods are 38 and 96 hours, so
  // the pattern takes weeks to repeat.
  return 0.5 + 0.25 * wave(31 + subject * 7, 1.7 + subject) + 0.25 * wave(83 + subject * 13, 2.9);
}

/** Height of the sun over the horizon, as a sine. */
function sunHeight(lat: number, lng: number, time: number): number {
  // Zero at the equinox in March, 79.5 days into the year; the declination peaks a quarter of a
  // year later.
  const yearShare = (time / DAY_MS - 79.5) / 365.2422;
  const declination = (23.44 * Math.PI * Math.sin(2 * Math.PI * yearShare)) / 180;
  // Zero when the sun is highest: at 15° east that is 11:00 UTC, as (11 / 24 − 0.5) × 360 + 15 =
  // 0.
  const hourAngle = (((time % DAY_MS) / DAY_MS - 0.5) * 360 + lng) * (Math.PI / 180);
  const latitude = (lat * Math.PI) / 180;
  return (
    Math.sin(latitude) * Math.sin(declination) +
    Math.cos(latitude) * Math.cos(declination) * Math.cos(hourAngle)
  );
}

/**
 * The first match wins, so rain hides wind and wind hides clouds: wet 0.8 at 5 °C gives "Rain"
 * even in a gale.
 */
function conditionCode(wet: number, cloud: number, windKph: number, temperatureC: number): string {
  if (wet > 0.72) return temperatureC < 1 ? "Snow" : wet > 0.86 ? "Thunderstorms" : "Rain";
  if (wet > 0.62) return temperatureC < 1 ? "Flurries" : "Drizzle";
  if (windKph > 45) return "Windy";
  if (cloud > 0.62) return "Cloudy";
  return cloud > 0.38 ? "PartlyCloudy" : "Clear";
}

/**
 * Computes the weather from place and time alone, so the same arguments give the same result and
 * no state is kept.
 */
function weatherAt(lat: number, lng: number, time: number) {
  // Nearby places share their weather.
  const place = Math.round(lat * 2) * 13 + Math.round(lng * 2) * 7;
  // The place number covers half a degree: 47.37, 8.54 rounds to 95 and 17, hence 95 × 13 + 17 × 7
  // = 1354. Sun and latitude below still use the exact position.
  const hours = time / HOUR_MS;
  const sun = sunHeight(lat, lng, time);
  // The cosine of the latitude: 1 on the equator, 0 at the poles.
  const noon = Math.cos((lat * Math.PI) / 180);
  // Peaks around day 201, a month after the highest sun. The sign turns the seasons round in the
  // south and removes them on the equator.
  const season = Math.sin(2 * Math.PI * ((time / DAY_MS - 110) / 365.2422)) * Math.sign(lat);
  const cloud = drift(place, 1, hours);
  // Mixing in the clouds makes rain likelier under a grey sky.
  const wet = drift(place, 2, hours) * 0.6 + cloud * 0.4;
  // At 47.37° north the base is −20 + 47 × 0.68 ≈ 12 °C, and the season moves it by about 7.5 °C
  // either way.
  const temperatureC =
    -20 + 47 * noon + (2 + 17 * (1 - noon)) * season + 5 * sun * (1 - cloud * 0.6);
  // Squaring makes strong wind rare within the range of 4 to 54 km/h.
  const windSpeedKph = 4 + 50 * drift(place, 3, hours) ** 2;
  const humidity = 0.35 + 0.6 * wet;
  // Pressure uses the wave of the rain four hours ahead, so it drops before the rain comes. The
  // chance of rain is zero up to wet 0.45 and reaches its cap of 0.95 near 0.85.
  return {
    temperatureC,
    feelsLikeC: temperatureC - windSpeedKph / 12 + (temperatureC > 25 ? humidity * 6 : 0),
    windSpeedKph,
    windGustKph: windSpeedKph * 1.6,
    windFromDeg: 360 * drift(place, 4, hours / 3),
    conditionCode: conditionCode(wet, cloud, windSpeedKph, temperatureC),
    isDaylight: sun > -0.01,
    precipChance: Math.max(0, Math.min(0.95, (wet - 0.45) * 2.4)),
    uvIndex: Math.max(0, Math.round(11 * sun * (1 - cloud * 0.7))),
    humidity,
    pressureHpa: 1030 - 32 * drift(place, 2, hours + 4),
    visibilityM: Math.round(24_000 * (1 - wet * 0.8)),
    dewPointC: temperatureC - (1 - humidity) * 20,
  };
}

export function weather(request: Request): Response | Promise<Response> | null {
  const { pathname, searchParams } = new URL(request.url);
  if (pathname !== "/weather") return null;
  // A missing parameter becomes NaN, since Number(null) would be 0 and thus a valid place.
  const [lat, lng] = ["lat", "lng"].map((name) => Number(searchParams.get(name) ?? NaN));
  // Written as a negated "and" because comparisons with NaN are false, so NaN is refused too.
  if (!(Math.abs(lat!) <= 90 && Math.abs(lng!) <= 180)) {
    return new Response("Which place?", { status: 400 });
  }
  const now = Date.now();
  const hour = Math.floor(now / HOUR_MS) * HOUR_MS;
  const current = weatherAt(lat!, lng!, now);
  // The change of pressure over the next three hours, not a pressure itself.
  const later = weatherAt(lat!, lng!, now + 3 * HOUR_MS).pressureHpa - current.pressureHpa;
  const pressureTrend = later > 1.2 ? "rising" : later < -1.2 ? "falling" : "steady";
  const reply = {
    fetchedAt: now,
    current: { ...current, observedAt: hour, pressureTrend },
    hourly: Array.from({ length: HOURS }, (_, i) => {
      // The first entry is the hour already running, so it starts at or before now.
      const startsAt = hour + i * HOUR_MS;
      return { startsAt, ...weatherAt(lat!, lng!, startsAt) };
    }),
    alerts: [],
  };
  // Rounds down, so 46.9, 7.4 finds "46,7". Other places get the plain reply.
  return SAMPLES[`${Math.floor(lat!)},${Math.floor(lng!)}`]?.(reply, now) ?? Response.json(reply);
}
