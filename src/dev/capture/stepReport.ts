/*
 * Builds a text report on step counting from the permission, the recorder, the store and the step
 * history. `buildStepDiagnostics` collects the general facts, then asks `trailLines` for each of
 * the latest trails, and both read steps through `readLine`. Without the permission no steps are
 * read, but the rest of the report is still built.
 */
import { OS_VERSION } from "@/platform/osVersion";
import { stepRecording } from "@/platform/steps";
import {
  currentStepHistoryStart,
  getStepPermission,
  havePlayServicesRefused,
  isStepCountingAvailable,
} from "@/sensors/steps";
import { useAppStore } from "@/store/appStore";
import type { Trail } from "@/store/types";

export const pinNameOf = (pinId: string): string | undefined =>
  useAppStore.getState().pins.find(({ id }) => id === pinId)?.name;

export const latestTrails = (): Trail[] =>
  Object.values(useAppStore.getState().trails).sort((a, b) => b.endedAt - a.endedAt);

const MAX_TRAILS = 8;
const HOUR_MS = 60 * 60 * 1000;

const iso = (ms: number | null) => (ms === null ? "null" : new Date(ms).toISOString());

/**
 * An exception becomes part of the line, so a failing recorder doesn't cost the rest of the
 * report.
 */
function recorderLine(): string {
  let canRecord: string;
  try {
    canRecord = String(stepRecording?.playServicesCanRecord() ?? "no module");
  } catch (error) {
    canRecord = `threw ${String(error)}`;
  }
  return `playServicesCanRecord=${canRecord} playServicesRefused=${havePlayServicesRefused()}`;
}

/**
 * Never rejects: a missing module and an error come back as text, and a reading that is absent
 * shows as "failed" beside the other one.
 */
async function readLine(fromMs: number, toMs: number): Promise<string> {
  if (!stepRecording) return "no module";
  try {
    const { raw, aggregate } = await stepRecording.readStepsDebug(fromMs, toMs);
    const [rawText, aggregateText] = [raw, aggregate].map((reading) =>
      reading ? `${reading.steps.toFixed(1)} (${reading.points} pts)` : "failed",
    );
    return `raw=${rawText} aggregate=${aggregateText}`;
  } catch (error) {
    return `error ${String(error)}`;
  }
}

async function trailLines(trail: Trail, granted: boolean, historyStart: number | null) {
  const { pinId, startedAt, endedAt, steps } = trail;
  // A trail that ends when it starts counts as drawn even without the flag. It covers no time, so
  // there are no steps to read.
  const isDrawn = trail.drawn === true || startedAt === endedAt;
  // Compares only the start: a trail that began before the history did is not in it, even if it
  // ended later.
  const inHistory = historyStart !== null && startedAt >= historyStart;
  const line = [
    `- "${pinNameOf(pinId) ?? pinId}" ${iso(startedAt)} → ${iso(endedAt)}`,
    `drawn=${isDrawn} stepsPending=${trail.stepsPending === true} steps=${steps ?? "unset"}`,
    `inHistory=${inHistory}`,
  ].join(" ");
  if (!granted || isDrawn) return [line];
  return [line, `    read now: ${await readLine(startedAt, endedAt)}`];
}

/** Text report on step counting: permission, recording and the latest trails. */
export async function buildStepDiagnostics(): Promise<string> {
  const now = Date.now();
  const available = await isStepCountingAvailable();
  const { granted, canAskAgain } = await getStepPermission();
  const { stepRecordingSince, stepsPromptCollapsed } = useAppStore.getState();
  const historyStart = currentStepHistoryStart(now);
  const trails = latestTrails();
  const recent = trails.slice(0, MAX_TRAILS);
  const reads = granted
    ? [
        `last 1h: ${await readLine(now - HOUR_MS, now)}`,
        `last 24h: ${await readLine(now - 24 * HOUR_MS, now)}`,
      ]
    : ["live reads skipped: permission not granted"];
  // The trails are read at the same time, but `Promise.all` keeps their order, so the lines stay
  // sorted by latest end.
  const ofTrails = await Promise.all(
    recent.map((trail) => trailLines(trail, granted, historyStart)),
  );
  return [
    `[steps] diagnostics @ ${iso(now)} · ${OS_VERSION === null ? "browser" : "android"}`,
    `available=${available} granted=${granted} canAskAgain=${canAskAgain}`,
    recorderLine(),
    `stepRecordingSince=${iso(stepRecordingSince)}`,
    `historyStart=${iso(historyStart)} promptCollapsed=${stepsPromptCollapsed}`,
    ...reads,
    `trails (${recent.length} most recent of ${trails.length}):`,
    ...ofTrails.flat(),
  ].join("\n");
}
