import { isConsumerRunning } from "@/location/background/service";
import { useAppStore } from "@/store/appStore";
import { fixed } from "./pointTable";
import { latestTrails, pinNameOf } from "./stepReport";
import { buildTrailPointDump, buildTrailReport } from "./trailReport";

const nameOf = (pinId: string) => pinNameOf(pinId) ?? "(pin deleted)";

const secondsSince = (ms: number | null | undefined) =>
  ms == null ? "?" : fixed((Date.now() - ms) / 1000);

async function buildLiveCaptureReport(): Promise<string> {
  const captureRunning = await isConsumerRunning("trail");
  const state = useAppStore.getState();
  const { recordingTrailPinId, recordingPoints: points } = state;
  if (recordingTrailPinId === null) return "=== LIVE: not recording ===";
  const last = points.at(-1);
  return [
    `=== LIVE RECORDING (pin ${recordingTrailPinId}) ===`,
    `captureRunning=${captureRunning}   <-- false means the task never started`,
    `originProvisional=${state.recordingOriginProvisional} (true = still "waiting for GPS")`,
    `points=${points.length} intervalM=${state.trailIntervalM}`,
    `sinceStart=${secondsSince(state.recordingStartedAt)}s sinceLastPoint=${secondsSince(last?.t)}s`,
    `lastPoint acc=${last?.accuracy ?? "?"}  watcherAcc=${state.sharedUserLocation?.accuracy ?? "?"}`,
    "  (a stale sinceLastPoint with captureRunning=true means fixes are arriving",
    "   and being rejected, or not arriving at all — compare the two accuracies)",
  ].join("\n");
}

/** The recording in progress and every saved trail. */
export async function buildAllTrailsReport(): Promise<string> {
  const live = await buildLiveCaptureReport();
  const trails = latestTrails().map((trail) => buildTrailReport(trail, nameOf(trail.pinId)));
  return [live, ...(trails.length > 0 ? trails : ["No saved trails."])].join("\n\n");
}

/** All points of the current recording, or else of the latest trail. */
export function buildPointDump(): string {
  const state = useAppStore.getState();
  const { recordingTrailPinId: pinId, recordingPoints: points, trailIntervalM: intervalM } = state;
  if (pinId !== null && points.length > 0) {
    const startedAt = state.recordingStartedAt ?? points[0]!.t;
    const recording = { pinId, points, startedAt, endedAt: Date.now(), intervalM };
    return buildTrailPointDump(recording, `${nameOf(pinId)} (RECORDING NOW)`);
  }
  const [latest] = latestTrails();
  return latest ? buildTrailPointDump(latest, nameOf(latest.pinId)) : "No trail to dump.";
}
