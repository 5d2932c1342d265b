/*
 * Shows the time left until the next sunrise or sunset, the moon, and a dial with the direction of
 * the sun event. The sky values are computed once per place and minute of input, then one of two
 * layouts is returned: a plain sentence and the moon if the sun has no coming event, or else all
 * three columns. North mode and declination come in as props, so the card reads no store itself.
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
import type { LatLng, NorthMode } from "@/geo/types";
import { getTimeLocale, useT } from "@/i18n";
import { formatClock } from "@/i18n/relativeTime";
import { useM3Colors } from "@/theme/ThemeContext";
import { formatPercent, splitDuration } from "@/weather/format";
import { CardLabel, CardLine1, CardLine2, CardLine3, CardStack } from "./CardLines";
import { ModuleCard } from "./ModuleCard";

/**
 * Has to cover each name that getMoonPhaseName can return, as the result is used as an index
 * without a fallback.
 */
const PHASE_KEYS = {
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
 * Percentages for the countdown, the moon and the dial. The wordy set takes 14 points from the
 * other two columns, 9 and 5, and gives them to the countdown.
 */
const COLUMNS = [40, 36, 24] as const;
/** Column shares for languages with long words for hours and minutes. */
const WORDY_COLUMNS = [54, 27, 19] as const;

/** Approximate width of a text in em; letters of Korean, Japanese and Chinese are 1 em wide. */
const widthEm = (text: string) =>
  [...text].reduce((sum, letter) => sum + (letter < "\u1100" ? 0.55 : 1), 0);

/**
 * A window of kind "none" has no start to format; its null removes the golden or blue line from
 * the card.
 */
const startOf = (window: DaylightWindow) =>
  window.kind === "none" ? null : formatClock(window.start, getTimeLocale());

interface Props {
  location: LatLng;
  northMode: NorthMode;
  declination: number;
  now: number;
}

/** Time until sunset or sunrise, and the moon; needs no weather data. */
export function DaylightModuleCard({ location, northMode, declination, now }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { latitude, longitude } = location;
  // Depends on latitude and longitude instead of the location object, so a new object with the
  // same coordinates doesn't trigger the astronomy again.
  const sky = useMemo(() => {
    const at = [new Date(now), latitude, longitude] as const;
    return {
      sun: getSunRiseSet(...at),
      golden: startOf(getGoldenHour(...at)),
      blue: startOf(getBlueHour(...at)),
      moon: getMoonInfo(...at),
    };
  }, [now, latitude, longitude]);
  const { sun, golden, blue, moon } = sky;
  const title = t("weatherModules.daylight.title");
  const phase = t(PHASE_KEYS[getMoonPhaseName(moon.phase)]);
  // Built before the branch because both layouts use it unchanged.
  const moonColumn = (
    <CardStack>
      <CardLabel>{t("compass.moon")}</CardLabel>
      <CardLine1>{formatPercent(moon.illumination)}</CardLine1>
      <CardLine3>{phase}</CardLine3>
    </CardStack>
  );
  // Besides choosing the layout, this check narrows the type: below it, sun is known to have a
  // date and an azimuth. The hooks are all above it, so returning early is allowed.
  if (!("date" in sun)) {
    const always = t(
      sun.kind === "alwaysUp" ? "weatherCard.sunAlwaysUp" : "weatherCard.sunAlwaysDown",
    );
    // No tertiary column is passed, as there is no direction to point to. The split still names
    // three shares, the same ones as in the usual layout.
    return (
      <ModuleCard
        title={title}
        accessibilityLabel={[title, always, phase].join(" · ")}
        split3={COLUMNS}
        primary={
          <CardStack>
            <CardLabel>{t("weatherCard.sunriseLabel")}</CardLabel>
            <CardLine2>{always}</CardLine2>
          </CardStack>
        }
        secondary={moonColumn}
      />
    );
  }

  const setsNext = sun.kind === "sets";
  // The difference is in milliseconds. At 17:40 with sunset at 20:00 it is 8,400,000, which is 2
  // hours and 20 minutes.
  const countdown = splitDuration(sun.date.getTime() - now);
  const left = t("weatherCard.hoursMinutes", countdown);
  // The column shows the bare duration under a caption, while the spoken text needs a full phrase
  // that names the event.
  const spokenLeft = t(
    setsNext ? "weatherCard.untilSunset" : "weatherCard.untilSunrise",
    countdown,
  );
  // Arrow and cardinal letter both use this converted bearing. If only one of them did, they could
  // disagree whenever the dial's north isn't true north.
  const dialBearing = trueBearingToDialBearing(sun.azimuthDeg, northMode, declination);
  // The estimated width of the countdown picks the shares. Seven Latin characters make 3.85 em and
  // keep the normal columns; eight make 4.4, pass the limit of 4 and get the wider first column.
  return (
    <ModuleCard
      title={title}
      accessibilityLabel={[title, spokenLeft, phase].join(" · ")}
      split3={widthEm(left) > 4 ? WORDY_COLUMNS : COLUMNS}
      primary={
        <CardStack>
          <CardLabel>{t(setsNext ? "weatherCard.sunLabel" : "weatherCard.sunriseLabel")}</CardLabel>
          <CardLine1>{left}</CardLine1>
          {golden && <CardLine2>{t("weatherCard.goldenAt", { time: golden })}</CardLine2>}
          {blue && <CardLine3>{t("weatherCard.blueAt", { time: blue })}</CardLine3>}
        </CardStack>
      }
      secondary={moonColumn}
      tertiary={
        <CardStack>
          <SunDial
            bearing={dialBearing}
            arrowColor={colors.primary}
            ringColor={colors.outlineVariant}
          />
          <CardLine3>{t(`cardinals.${nearestCardinalKey(dialBearing) ?? "n"}`)}</CardLine3>
        </CardStack>
      }
    />
  );
}

/**
 * The bearing is in degrees clockwise from the top of the dial, already converted for the chosen
 * north.
 */
interface SunDialProps {
  bearing: number;
  arrowColor: string;
  ringColor: string;
}

/** Direction in which the sun will rise or set. */
function SunDial({ bearing, arrowColor, ringColor }: SunDialProps) {
  const round = { strokeLinecap: "round", strokeLinejoin: "round", fill: "none" } as const;
  // Drawn on a 24 unit grid and scaled to 44, so coordinates and stroke widths are in grid units.
  // Only the arrow's group is rotated, around the grid's centre.
  return (
    <Svg width={44} height={44} viewBox="0 0 24 24">
      <Circle cx={12} cy={12} r={10.5} stroke={ringColor} strokeWidth={1.25} fill="none" />
      <Path d="M12 1.5V4.5" stroke={ringColor} strokeWidth={1.5} {...round} />
      <G rotation={bearing} origin="12, 12">
        <Path d="M12 13.5V5.5M9 8.7L12 5.5L15 8.7" stroke={arrowColor} strokeWidth={2} {...round} />
      </G>
      <Circle cx={12} cy={12} r={1.6} fill={arrowColor} />
    </Svg>
  );
}
