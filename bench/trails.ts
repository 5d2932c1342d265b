/*
 * Times two jobs of the trails code on generated data. Reading a large GPX text is measured
 * against the bare XML parser in the same run, so its figure is a ratio that depends little on the
 * machine. Drawing an elevation profile has no such counterpart and is reported in plain
 * milliseconds. Both run in turn when the exported function is called, and their inputs are built
 * outside the timed callbacks.
 */
import { parseDocument } from "htmlparser2";
import type { TrailElevation, TrailPoint } from "@/geo/types";
import { buildElevationPaths } from "@/trails/charts/elevationPaths";
import { chooseAxis } from "@/trails/elevation/chartAxis";
import { extent, sharedYRanges } from "@/trails/elevation/chartRange";
import { buildTerrainChart } from "@/trails/elevation/trailCharts";
import { parseGpx } from "@/trails/gpx/parseGpx";
import { type Figure, quickestMs } from "./lib/figures.ts";

const COUNT = 50_000;

/** GPX file of a day's ride, with a point each second. */
function longFile(): string {
  const points = Array.from({ length: COUNT }, (_, i) => {
    // One point a second makes 50,000 seconds, almost 14 hours.
    const time = new Date(1_700_000_000_000 + i * 1000).toISOString();
    // Fixed decimals keep the lines nearly equal in length. The last point has 47 + 49,999 /
    // 20,000, written as 49.499950.
    const latitude = (47 + i / 20_000).toFixed(6);
    const longitude = (8 + Math.sin(i / 500) / 50).toFixed(6);
    return `<trkpt lat="${latitude}" lon="${longitude}"><ele>412.5</ele><time>${time}</time></trkpt>`;
  });
  return `<gpx><trk><trkseg>${points.join("\n")}</trkseg></trk></gpx>`;
}

function readLongFile(): Figure {
  const text = longFile();
  const read = () => void parseGpx(text);
  const bare = () => void parseDocument(text, { xmlMode: true });
  const [ours, plain] = quickestMs(8, read, bare);
  return {
    name: "GPX file of 50,000 points, against the parser's own tree of it",
    value: ours / plain,
    goal: 2,
    note: `${ours.toFixed(0)} ms for ${(text.length / 1e6).toFixed(1)} MB`,
  };
}

function drawProfile(): Figure {
  const points = Array.from({ length: 5000 }, (_, i): TrailPoint => ({
    latitude: 47 + i / 10_000,
    longitude: 8,
    t: i * 1000,
    accuracy: 5,
  }));
  const altitudesM = Array.from({ length: 200 }, (_, i) => 500 + 300 * Math.sin(i / 20));
  // The points span about half a degree of latitude, roughly 55.6 km. 200 altitudes have 199 gaps
  // between them, so the spacing is about 279 m.
  const lengthM = 55_597;
  const [ms] = quickestMs(20, () => {
    // A new profile each time, for which nothing is cached.
    const profile: TrailElevation = {
      spacingM: lengthM / 199,
      lengthM,
      provider: "",
      fetchedAt: 0,
      altitudesM,
    };
    const chart = buildTerrainChart(profile, points, chooseAxis(points, false), 160)!;
    const [range] = sharedYRanges([extent(chart.columns)]);
    buildElevationPaths(chart.columns, range!, 320, 107);
  });
  return { name: "profile of a trail of 5,000 points", value: ms, unit: "ms", goal: 100 };
}

export default async function bench(): Promise<Figure[]> {
  return [readLongFile(), drawProfile()];
}
