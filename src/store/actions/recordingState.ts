/*
 * Supplies the resting values of the recording fields. A new recording spreads them first, then
 * sets its own values over them, so nothing is left from the one before.
 */
import type { StateFields } from "@/store/fields";

type RecordingField =
  | "recordingTrailPinId"
  | "recordingPoints"
  | "recordingAutoCreatedPin"
  | "recordingOriginProvisional"
  | "recordingStartedAt"
  | "recordingWeakSignalAck"
  | "recordingSteps"
  | "recordingInterrupted";

/** Values of the recording fields while nothing is recorded. */
export function idleRecording(): Pick<StateFields, RecordingField> {
  // Built anew on each call, so resets share no points array.
  return {
    recordingTrailPinId: null,
    recordingPoints: [],
    recordingAutoCreatedPin: false,
    recordingOriginProvisional: false,
    recordingStartedAt: null,
    recordingWeakSignalAck: false,
    recordingSteps: 0,
    recordingInterrupted: false,
  };
}
