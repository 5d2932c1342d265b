import { isCoarse, isPrecise } from "@/geo/accuracy";
import {
  attachTrailPressure,
  drainPressureTimeline,
  resetPressureTimeline,
} from "@/geo/trail/pressureTimeline";
import { fixClockNow, toPhoneClock } from "@/geo/trail/trailClock";
import { TRAIL_LOST_MIN_MS } from "@/geo/trail/trailConstants";
import { buildPathIndex } from "@/geo/trail/trailPath";
import { filterTrailSpikes } from "@/geo/trail/trailSpikes";
import type { LatLng, TrailPoint } from "@/geo/types";
import type { StateFields } from "@/store/fields";
import { replaceById, withoutKeys } from "@/store/records";
import type { Pin, Trail } from "@/store/types";
import { idleRecording } from "./recordingState";
import type { TrashActions } from "./trash";
import type { GetState, SetState } from "./types";

export interface RecordingActions {
  /** A recording already in progress is replaced unsaved: callers stop it first. */
  startTrailRecording: (
    pinId: string,
    autoCreatedPin: boolean,
    originFix?: LatLng & { accuracy?: number | null },
  ) => void;
  /** Stores the result of trail capture for one batch of fixes. */
  commitTrailBatch: (points: TrailPoint[], originProvisional: boolean) => void;
  acknowledgeWeakTrailSignal: () => void;
  /** Ends the recording and saves its trail, if it has at least two points. */
  stopTrailRecording: () => void;
  /** Purges a pin that was made for a recording and has no trail, unless somebody has edited it. */
  discardUnusedTrailPin: (pinId: string) => void;
}

function originPoint(
  pin: Pin | undefined,
  fix: (LatLng & { accuracy?: number | null }) | undefined,
): TrailPoint | null {
  const from = fix && !isCoarse(fix.accuracy) ? fix : pin;
  if (!from) return null;
  const { latitude, longitude, accuracy } = from;
  return { latitude, longitude, t: fixClockNow(), accuracy: accuracy ?? null };
}

/** Moves the pin that was created for the recording to the first point, if that is more accurate. */
function placedByTrail(state: StateFields, origin: TrailPoint | undefined): Pin[] {
  const { pins, recordingTrailPinId, recordingAutoCreatedPin } = state;
  const pin = pins.find(({ id }) => id === recordingTrailPinId);
  const pinAccuracyM = pin?.accuracy ?? 0;
  if (!recordingAutoCreatedPin || !pin || !origin || origin.accuracy === null) return pins;
  if (origin.accuracy >= pinAccuracyM) return pins;
  const { latitude, longitude, accuracy } = origin;
  return replaceById(pins, pin.id, () => ({ ...pin, latitude, longitude, accuracy }));
}

/** Drops the expiry of a temporary pin: its trail would be deleted with it. */
function madePermanent(pins: Pin[], id: string): Pin[] {
  const isTemporary = pins.some((pin) => pin.id === id && pin.expiresAt !== undefined);
  return isTemporary ? replaceById(pins, id, ({ expiresAt: _, ...pin }) => pin) : pins;
}

/** Without a point for this long, the recording was forgotten, or the phone's battery was empty. */
const FORGOTTEN_MS = 12 * 60 * 60_000;
/** A way of this length after such a pause is a second walk. */
const SECOND_WALK_M = 200;

/**
 * Drops the points after a pause of over 12 h, unless they are a second walk: a straight line would lead to where
 * somebody found the recording still running, mostly at home.
 */
function withoutForgottenEnd(points: TrailPoint[]): TrailPoint[] {
  const next = points.findLastIndex(
    ({ t }, index) => index >= 2 && t - points[index - 1]!.t > FORGOTTEN_MS,
  );
  if (next === -1 || buildPathIndex(points.slice(next)).totalM >= SECOND_WALK_M) return points;
  return points.slice(0, next);
}

/** The trail of a finished recording, or null when it has fewer than two points. */
function recordedTrail(state: StateFields, pinId: string): Trail | null {
  const cleaned = withoutForgottenEnd(
    filterTrailSpikes(toPhoneClock(state.recordingPoints), state.trailIntervalM),
  );
  const pressure = attachTrailPressure(cleaned, drainPressureTimeline());
  const points = pressure?.points ?? cleaned;
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last || points.length < 2) return null;
  const nowMs = Date.now();
  return {
    pinId,
    points,
    startedAt: first.t,
    endedAt: nowMs - last.t > FORGOTTEN_MS ? last.t : Math.max(nowMs, last.t),
    intervalM: state.trailIntervalM,
    ...(pressure ? { pressureTimeline: pressure.pressureTimeline } : {}),
    elevationPending: true,
    ...(state.recordingSteps > 0 ? { steps: state.recordingSteps } : {}),
    stepsPending: true,
  };
}

export function recordingActions(
  set: SetState,
  get: GetState<StateFields & TrashActions & RecordingActions>,
): RecordingActions {
  return {
    startTrailRecording(pinId, autoCreatedPin, originFix) {
      resetPressureTimeline();
      const origin = originPoint(
        get().pins.find((pin) => pin.id === pinId),
        originFix,
      );
      set({
        ...idleRecording(),
        recordingTrailPinId: pinId,
        recordingPoints: origin ? [origin] : [],
        recordingAutoCreatedPin: autoCreatedPin,
        recordingOriginProvisional: !isPrecise(origin?.accuracy),
        recordingStartedAt: Date.now(),
      });
    },

    commitTrailBatch: (recordingPoints, recordingOriginProvisional) =>
      set((state) => ({
        recordingPoints,
        recordingOriginProvisional,
        pins: placedByTrail(state, recordingPoints[0]),
      })),

    acknowledgeWeakTrailSignal: () => set({ recordingWeakSignalAck: true }),

    stopTrailRecording() {
      const state = get();
      const pinId = state.recordingTrailPinId;
      const trail = pinId === null ? null : recordedTrail(state, pinId);
      if (pinId !== null && trail) {
        // Heights are requested at this change, but not for a trail that is being recorded.
        set(({ trails, trailNav, pins }) => ({
          ...idleRecording(),
          trails: { ...trails, [pinId]: trail },
          trailNav: withoutKeys(trailNav, new Set([pinId])),
          pins: madePermanent(pins, pinId),
        }));
      } else if (pinId !== null && state.recordingAutoCreatedPin) {
        state.discardUnusedTrailPin(pinId);
      }
      // Positions are missing at the end if no point was recorded after an interruption.
      const lastMs = state.recordingPoints.at(-1)?.t ?? state.recordingStartedAt ?? 0;
      const isLost = state.recordingInterrupted && Date.now() - lastMs > TRAIL_LOST_MIN_MS;
      set({ ...idleRecording(), hasLostRecording: isLost || state.hasLostRecording });
    },

    discardUnusedTrailPin(pinId) {
      const { pins, trails, purgePin } = get();
      const isEdited = pins.some(({ id, edited }) => id === pinId && edited);
      if (!isEdited && !trails[pinId]) purgePin(pinId);
    },
  };
}
