import { OS_VERSION } from "@/platform/osVersion";
import { isStepCounterAvailable, readStepPermission } from "@/platform/steps";
import { useAppStore } from "@/store/appStore";
import type { Trail } from "@/store/types";
import { countedSteps } from "@/trails/recording/trailSteps";
import { latestTrails, pinNameOf } from "./savedTrails";

const MOST_TRAILS = 8;

const iso = (ms: number) => new Date(ms).toISOString();

function trailLine({ pinId, startedAt, endedAt, steps, ...trail }: Trail): string {
  const isDrawn = trail.drawn === true || startedAt === endedAt;
  return [
    `- "${pinNameOf(pinId) ?? pinId}" ${iso(startedAt)} → ${iso(endedAt)}`,
    `drawn=${isDrawn} stepsPending=${trail.stepsPending === true} steps=${steps ?? "unset"}`,
  ].join(" ");
}

function liveLine(): string {
  if (useAppStore.getState().recordingTrailPinId === null) return "live: not recording";
  const steps = countedSteps();
  return steps === null
    ? "live: recording, and nobody counts its steps"
    : `live: recording, ${steps} steps so far`;
}

/** Why trails have the steps that they have, or none. */
export async function buildStepDiagnostics(): Promise<string> {
  const available = await isStepCounterAvailable();
  const { granted, canAskAgain } = await readStepPermission();
  const trails = latestTrails();
  const recent = trails.slice(0, MOST_TRAILS);
  return [
    `[steps] diagnostics @ ${iso(Date.now())} · ${OS_VERSION === null ? "browser" : "android"}`,
    `available=${available} granted=${granted} canAskAgain=${canAskAgain}`,
    `promptCollapsed=${useAppStore.getState().stepsPromptCollapsed}`,
    liveLine(),
    `trails (${recent.length} most recent of ${trails.length}):`,
    ...recent.map(trailLine),
  ].join("\n");
}
