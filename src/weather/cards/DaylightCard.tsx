/*
 * Counts down to the next sunrise or sunset and shows the moon's phase and the direction of that
 * sun event. All of it is computed from place and time, with the north setting and declination
 * read from the app store. One memoised sky object feeds the columns and the spoken label. When
 * the sun neither rises nor sets, a sentence replaces the countdown and the dial is left out.
 */
import { useMemo } from "react";
import Svg, { Circle, G, Path } from "react-native-svg";
import { nearestCardinalKey, trueBearingToDialBearing } from "@/geo/bearings";
import {
  type DaylightWindow,
  getBlueHour,
  getGoldenHour,
  getMoonInfo,
  getMoonPhaseName,
  getSunRiseSet,
} from "@/geo/sky";
import type { LatLng } from "@/geo/types";
import { getTimeLocale, useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { formatPercent, splitDuration } from "@/weather/format";
import { CardColumn, CardFigure, CardLabel, CardMeaning, CardNote, CardWording } from "./CardTexts";
import { ModuleCard } from "./ModuleCard";

/**
 * Keyed by the names that getMoonPhaseName returns. The const assertion keeps the literal keys, so
 * the lookup passes an exact translation key to t.
 */
const PHASES = {
  newMoon: "compass.phaseNewMoon",
  waxingCrescent: "compass.phaseWaxingCrescent",
  firstQuarter: "compass.phaseFirstQuarter",
  waxingGibbous: "compass.phaseWaxingGibbous",
  fullMoon: "compass.phaseFullMoon",
  waningGibbous: "compass.phaseWaningGibbous",
  lastQuarter: "compass.phaseLastQuarter",
  waningCrescent: "compass.phaseWaningCrescent",
} as const;

/**
 * Hours and minutes in the app's time locale, which also decides between 12 and 24 hours.
 */
function clockText(time: Date): string {
  return new Intl.DateTimeFormat(getTimeLocale(), { hour: "numeric", minute: "2-digit" }).format(
    time,
  );
}

/**
 * Shares of the countdown, the moon and the sun dial, in that order; each set adds up to 100.
 */
const COLUMNS = [40, 36, 24];
/** Column shares for languages with long words for hours and minutes. */
const WORDY_COLUMNS = [54, 27, 19];
/** Roughly how many ems a text takes: letters from Hangul on fill a whole one. */
const widthEm = (text: string) =>
  [...text].reduce((sum, letter) => sum + (letter < "\u1100" ? 0.55 : 1), 0);

/**
 * Null for a window that doesn't occur, which makes the card leave out its line.
 */
const startOf = (window: DaylightWindow) =>
  window.kind === "none" ? null : clockText(window.start);

/** Time until sunset or sunrise; works without weather data. */
export function DaylightCard({ location, now }: { location: LatLng; now: number }) {
  const t = useT();
  const colors = useM3Colors();
  const northMode = useAppStore((state) => state.northMode);
  const declination = useAppStore((state) => state.cachedDeclination);
  const { latitude, longitude } = location;
  const sky = useMemo(() => {
    // The const assertion makes this a tuple, which TypeScript requires for spreading it into the
    // parameters of the sky functions.
    const at = [new Date(now), latitude, longitude] as const;
    return {
      sun: getSunRiseSet(...at),
      golden: startOf(getGoldenHour(...at)),
      blue: startOf(getBlueHour(...at)),
      moon: getMoonInfo(...at),
    };
  }, [now, latitude, longitude]);
  const { sun, golden, blue, moon } = sky;
  const phase = t(PHASES[getMoonPhaseName(moon.phase)]);
  // Only results with a coming event have a date; this check decides between the countdown and the
  // sentence.
  const isChanging = "date" in sun;
  // Without an event the countdown is that of 0 ms. It isn't shown then, but its text still takes
  // part in choosing the column shares.
  const countdown = splitDuration(isChanging ? sun.date.getTime() - now : 0);
  const left = t("weatherCard.hoursMinutes", countdown);
  // The azimuth is converted to the north that the user has chosen, so arrow and cardinal letter
  // both follow that setting.
  const bearing = isChanging
    ? trueBearingToDialBearing(sun.azimuthDeg, northMode, declination)
    : null;
  const always = t(
    sun.kind === "alwaysUp" ? "weatherCard.sunAlwaysUp" : "weatherCard.sunAlwaysDown",
  );
  const light = isChanging
    ? t(sun.kind === "sets" ? "weatherCard.untilSunset" : "weatherCard.untilSunrise", countdown)
    : always;
  // The wordy shares apply from more than 4 em. "5h 20m" has 6 characters of 0.55 em, which makes
  // 3.3 and keeps the normal columns; "5 h 20 min" has 10, which makes 5.5 and widens the first
  // column.
  return (
    <ModuleCard
      label={[t("weatherModules.daylight.title"), light, phase].join(" · ")}
      split={widthEm(left) > 4 ? WORDY_COLUMNS : COLUMNS}
    >
      {isChanging ? (
        <>
          <CardLabel>
            {t(sun.kind === "sets" ? "weatherCard.sunLabel" : "weatherCard.sunriseLabel")}
          </CardLabel>
          <CardWording>{left}</CardWording>
          {golden && <CardMeaning>{t("weatherCard.goldenAt", { time: golden })}</CardMeaning>}
          {blue && <CardNote>{t("weatherCard.blueAt", { time: blue })}</CardNote>}
        </>
      ) : (
        <CardMeaning>{always}</CardMeaning>
      )}
      <CardColumn>
        <CardLabel>{t("compass.moon")}</CardLabel>
        <CardFigure>{formatPercent(moon.illumination)}</CardFigure>
        <CardNote>{phase}</CardNote>
      </CardColumn>
      {bearing !== null && (
        <CardColumn>
          <SunDial bearingDeg={bearing} color={colors.primary} ring={colors.outlineVariant} />
          <CardNote>{t(`cardinals.${nearestCardinalKey(bearing) ?? "n"}`)}</CardNote>
        </CardColumn>
      )}
    </ModuleCard>
  );
}

/** Where on the horizon the sun comes up or goes down. */
function SunDial({ bearingDeg, color, ring }: { bearingDeg: number; color: string; ring: string }) {
  // Shared by the tick and the arrow, whose open strokes need round ends and no fill.
  const round = { strokeLinecap: "round", strokeLinejoin: "round", fill: "none" } as const;
  // The ring and its tick at the top stay fixed while the group with the arrow turns clockwise
  // around the centre at 12, 12. The arrow is drawn pointing up, so a bearing of 0 meets the tick
  // and 90 points right.
  return (
    <Svg width={44} height={44} viewBox="0 0 24 24">
      <Circle cx={12} cy={12} r={10.5} stroke={ring} strokeWidth={1.25} fill="none" />
      <Path d="M12 1.5V4.5" stroke={ring} strokeWidth={1.5} {...round} />
      <G rotation={bearingDeg} origin="12, 12">
        <Path d="M12 13.5V5.5M9 8.7L12 5.5L15 8.7" stroke={color} strokeWidth={2} {...round} />
      </G>
      <Circle cx={12} cy={12} r={1.6} fill={color} />
    </Svg>
  );
}
