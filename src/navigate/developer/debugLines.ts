/*
 * Turns a snapshot of the guidance into the titled, coloured lines of the debug panel.
 * `debugColumns` arranges the blocks, while `gps` and `heading` build the longer ones. It's all
 * pure: the time comes in as `nowMs`, so the same input gives the same lines. Null stands for a
 * value that isn't known and is shown as "?" or "n/a".
 */
import type { UnitFormats } from "@/geo/unitFormats";
import { speedUnitInfo, FT_PER_M } from "@/geo/units";
import type { NavDebugState } from "@/navigate/guidance/navDebug";

const GOOD = "#0f0";
const FAIR = "#8f8";
const DOUBTFUL = "#ff0";
const BAD = "#f66";
/**
 * For values that are null at the moment but can be known later.
 */
const UNKNOWN = "#888";
/** Colour of values that the platform doesn't report. */
const ABSENT = "#666";

/** Colours for a compass accuracy of 0 to 3. */
const LEVEL_COLORS = [BAD, DOUBTFUL, FAIR, GOOD];
const SPEED_UNITS = { imperial: "mph", nautical: "kn", metric: "km/h" };
/** During guidance, positions usually come every second or two. */
const LATE_S = 5;

interface DebugLine {
  text: string;
  color: string;
}

interface DebugBlock {
  title: string;
  lines: DebugLine[];
}

/**
 * Lines are green unless a colour is given, so green alone doesn't mean that a value has been
 * judged.
 */
const line = (text: string, color = GOOD): DebugLine => ({ text, color });
/**
 * Compares with null, since 0° is a valid angle and has to appear as "0.0°".
 */
const degrees = (deg: number | null) => (deg === null ? "n/a" : `${deg.toFixed(1)}°`);
const place = (latitude: number, longitude: number) =>
  line(`${latitude.toFixed(6)}, ${longitude.toFixed(6)}`);

/**
 * The error is converted in the same way as the altitude, and left out altogether if it's null.
 */
function altitude({ gpsAltitude, gpsAltitudeAccuracy }: NavDebugState, units: UnitFormats) {
  const inUnit = (metres: number) =>
    units.system === "imperial" ? `${(metres * FT_PER_M).toFixed(0)}ft` : `${metres.toFixed(0)}m`;
  const error = gpsAltitudeAccuracy === null ? "" : ` ±${inUnit(gpsAltitudeAccuracy)}`;
  return `Alt: ${gpsAltitude === null ? "?" : inUnit(gpsAltitude)}${error}`;
}

function gps(state: NavDebugState, units: UnitFormats, nowMs: number): DebugLine[] {
  const { gpsAccuracy, poorSignal, gpsFixIntervalMs } = state;
  // `gpsSpeed` is in metres per second: 10 becomes 36.0 km/h.
  const speed = (state.gpsSpeed * speedUnitInfo(units.system, "perHour").factor).toFixed(1);
  const accuracy = gpsAccuracy === null ? "?" : units.accuracy(gpsAccuracy);
  // A stamp ahead of the clock would give a negative age, which is shown as 0. As the age is
  // rounded down, 5.9 s still count as 5 and stay green; red begins at 6 s.
  const ageS = Math.max(0, Math.floor((nowMs - state.gpsTimestamp) / 1000));
  const interval = gpsFixIntervalMs === null ? "?" : `${(gpsFixIntervalMs / 1000).toFixed(1)}s`;
  return [
    line(`Speed: ${speed} ${SPEED_UNITS[units.system]}`),
    line(`Signal: ${poorSignal ? "POOR" : "OK"} (${accuracy})`, poorSignal ? BAD : GOOD),
    line(`Last fix: ${ageS}s ago`, ageS > LATE_S ? BAD : GOOD),
    line(`Fix rate: ${interval}`),
    line(altitude(state, units)),
    line("Satellites: n/a (native)", ABSENT),
    ...(state.gpsMocked ? [line("⚠ MOCK LOCATION", DOUBTFUL)] : []),
  ];
}

/** The largest error of the heading at a compass accuracy of 0 to 3. */
function accuracyLevelLabel(level: number): string {
  return ["(>50°/unk)", "(<50°)", "(<35°)", "(<20°)"][level] ?? "(>50°/unk)";
}

function heading(state: NavDebugState): DebugLine[] {
  const { headingAccuracyLevel: level } = state;
  // The three headings stand side by side so that they can be compared; each may be null on its
  // own.
  return [
    line(`True: ${degrees(state.trueHeading)}`),
    line(`Mag: ${degrees(state.magHeading)}`),
    line(`Filtered: ${degrees(state.filteredHeading)}`),
    level === null
      ? line("Accuracy: ?", UNKNOWN)
      : line(`Accuracy: ${level}/3 ${accuracyLevelLabel(level)}`, LEVEL_COLORS[level]),
    line(`Source: ${state.headingSource}`),
  ];
}

/** The content of the panel's two columns, in English for developers. */
export function debugColumns(
  state: NavDebugState,
  units: UnitFormats,
  nowMs: number,
): readonly (readonly DebugBlock[])[] {
  // No column may be empty, and their first titles must differ, since the panel uses them as keys.
  return [
    [
      { title: "GPS", lines: gps(state, units, nowMs) },
      { title: "USER", lines: [place(state.userLat, state.userLng)] },
      { title: "PIN", lines: [place(state.pinLat, state.pinLng)] },
    ],
    [
      { title: "HEADING", lines: heading(state) },
      {
        title: "NAVIGATION",
        lines: [
          line(`Bearing: ${degrees(state.bearing)}`),
          line(`Arrow: ${degrees(state.arrowAngle)}`),
          line(`Dist: ${units.distance(state.distMeters)}`),
        ],
      },
    ],
  ];
}
