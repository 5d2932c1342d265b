/*
 * Gathers the app's state for the text reports and leaves the wording to the builders it calls.
 * Both reports pass the recorded points through `toPhoneClock` first and look up pin names by id,
 * with a placeholder for a pin that no longer exists.
 */
import { toPhoneClock } from "@/geo/trail/trailClock";
import { isConsumerRunning } from "@/location/background/service";
import { useAppStore } from "@/store/appStore";
import { buildLiveCaptureReport } from "./liveCaptureReport";
import { latestTrails, pinNameOf } from "./stepReport";
import { buildTrailPointDump, buildTrailReport } from "./trailReport";

const nameOf = (pinId: string) => pinNameOf(pinId) ?? "(pin deleted)";

/** The recording in progress and every saved trail. */
export async function buildAllTrailsReport(): Promise<string> {
  // Awaited before the store is read, so that the points, the settings and `now` in the live
  // report belong to the same moment.
  const captureRunning = await isConsumerRunning("trail");
  const state = useAppStore.getState();
  const live = buildLiveCaptureReport({
    recordingTrailPinId: state.recordingTrailPinId,
    captureRunning,
    points: toPhoneClock(state.recordingPoints),
    originProvisional: state.recordingOriginProvisional,
    recordingStartedAt: state.recordingStartedAt,
    trailIntervalM: state.trailIntervalM,
    watcherAccuracyM: state.sharedUserLocation?.accuracy ?? null,
    now: Date.now(),
  });
  const trails = latestTrails().map((trail) => buildTrailReport(trail, nameOf(trail.pinId)));
  return [live, ...(trails.length > 0 ? trails : ["No saved trails."])].join("\n\n");
}

/** All points of the current recording, or else of the latest trail. */
export function buildPointDump(): string {
  const state = useAppStore.getState();
  const { recordingTrailPinId: pinId, recordingPoints, trailIntervalM: intervalM } = state;
  const points = toPhoneClock(recordingPoints);
  // A recording without points falls through to the latest saved trail. The length check is also
  // what makes `points[0]!` valid below.
  if (pinId !== null && points.length > 0) {
    const startedAt = state.recordingStartedAt ?? points[0]!.t;
    const recording = { pinId, points, startedAt, endedAt: Date.now(), intervalM };
    return buildTrailPointDump(recording, `${nameOf(pinId)} (RECORDING NOW)`);
  }
  const [latest] = latestTrails();
  return latest ? buildTrailPointDump(latest, nameOf(latest.pinId)) : "No trail to dump.";
}
