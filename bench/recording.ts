/*
 * Simulates an hour's recording with one fix a second and measures what saving it would cost. Each
 * fix goes through captureFixes and makeRoom into a new state, and changedEntries compares that
 * with the state of the second before. The entries are only measured, not stored.
 */
import type { LocationFix } from "@/platform/location/types";
import { defaultFields, type StateFields } from "@/store/fields";
import { changedEntries } from "@/store/saving/entries";
import { captureFixes } from "@/trails/recording/captureFixes";
import { makeRoom } from "@/trails/recording/makeRoom";
import type { Figure } from "./lib/figures.ts";

const HOUR_S = 3600;
const PART_S = 600;
const RUNS = 9;

/** A cyclist, with a new point each second. */
const fixAt = (second: number): LocationFix => ({
  coords: {
    latitude: 47 + second / 13_000,
    longitude: 8 + Math.sin(second / 90) / 200,
    accuracy: 4,
  },
  timestamp: 1_700_000_000_000 + second * 1000,
});

interface Part {
  ms: number;
  bytes: number;
}

/** Cost of storing the points, for each ten minutes of a recording. */
function recordAnHour(): { parts: Part[]; points: StateFields["recordingPoints"] } {
  const parts = Array.from({ length: HOUR_S / PART_S }, (): Part => ({ ms: 0, bytes: 0 }));
  const start = fixAt(0).timestamp;
  let state: StateFields = { ...defaultFields(), recordingStartedAt: start };
  let stored = state;
  for (let second = 0; second < HOUR_S; second++) {
    // Seconds 0 to 599 belong to part 0, and second 3,599 to part 5. HOUR_S has to be a multiple
    // of PART_S, or the last seconds would find no part.
    const part = parts[Math.floor(second / PART_S)]!;
    const fix = fixAt(second);
    const { recordingPoints: points, recordingOriginProvisional: provisional } = state;
    const recording = { points, provisional, startedAt: start, intervalM: state.trailIntervalM };
    const capture = captureFixes(recording, [fix], fix.timestamp);
    // Without a capture the state stays the same object, and the comparison below runs all the
    // same.
    if (capture) {
      const recordingPoints = makeRoom(capture.points, state.trailIntervalM);
      state = { ...state, recordingPoints, recordingOriginProvisional: capture.provisional };
    }
    const begin = performance.now();
    // Counts the keys as well as the texts. The length equals the bytes as long as both are plain
    // ASCII.
    part.bytes += changedEntries(stored, state).put.flat().join("").length;
    part.ms += performance.now() - begin;
    // Moves on each second, so that the next comparison finds only the newest change.
    stored = state;
  }
  return { parts, points: state.recordingPoints };
}

export default async function bench(): Promise<Figure[]> {
  const runs = Array.from({ length: RUNS }, recordAnHour);
  // Shows whether the cost grows with the recording. If all points were written each second, the
  // last part would handle about 3,300 at a time against 300 in the first, 11 times as many.
  const quickest = (part: number) => Math.min(...runs.map(({ parts }) => parts.at(part)!.ms));
  // The fixes are the same in each run, so the first run's sizes stand for all.
  const { parts, points } = runs[0]!;
  const written = parts.reduce((sum, { bytes }) => sum + bytes, 0);
  return [
    {
      name: `written in an hour's recording, against its ${points.length} points as one text`,
      value: written / JSON.stringify(points).length,
      // Each point is written at once, with a key that is half as long as the point.
      goal: 1.6,
      note: `${(written / 1000).toFixed(0)} KB`,
    },
    {
      name: "the last ten minutes of that hour, against its first ten",
      value: quickest(-1) / quickest(0),
      goal: 2,
      note: `${quickest(-1).toFixed(1)} ms for ${PART_S} points`,
    },
  ];
}
