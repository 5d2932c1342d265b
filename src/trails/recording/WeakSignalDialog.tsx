/*
 * Decides once the settling time is over whether the recording has a weak signal, and asks whether
 * to go on. A timer sets when the verdict is due, the recorded points in the store say whether the
 * signal is weak, and the warning is kept in state with the accuracy it was raised for. Either
 * answer hides it for the rest of the recording.
 */
import { useEffect, useState } from "react";
import {
  TRAIL_ORIGIN_SETTLE_TIMEOUT_MS,
  TRAIL_SIGNAL_VERDICT_GRACE_MS,
  TRAIL_SIGNAL_WARNING_M,
} from "@/geo/trail/trailConstants";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { DialogWindow } from "@/ui/dialog/DialogWindow";
import { useAppActive } from "@/ui/useAppActive";
import { useUnits } from "@/ui/useUnits";
import { shouldWarnWeakSignal } from "./weakSignal";

/** Warns once in a recording when the signal stays weak after the settling time. */
export function WeakSignalDialog() {
  const startedAt = useAppStore((state) =>
    state.recordingTrailPinId === null ? null : state.recordingStartedAt,
  );
  // The key gives each recording a fresh verdict, with its timer and answer reset.
  return startedAt === null ? null : <Verdict key={startedAt} startedAt={startedAt} />;
}

function Verdict({ startedAt }: { startedAt: number }) {
  const t = useT();
  const units = useUnits();
  const [isDue, setIsDue] = useState(false);
  const [isAnswered, setIsAnswered] = useState(false);
  useEffect(() => {
    // Counted from the start of the recording, not from mounting. If that time has already passed,
    // the delay is 0 instead of negative.
    const dueAt = startedAt + TRAIL_ORIGIN_SETTLE_TIMEOUT_MS + TRAIL_SIGNAL_VERDICT_GRACE_MS;
    const timer = setTimeout(setIsDue, Math.max(0, dueAt - Date.now()), true);
    return () => clearTimeout(timer);
  }, [startedAt]);

  // One point of good accuracy is enough to rule out the warning. A null accuracy doesn't count as
  // good.
  const isWeak = useAppStore(
    ({ recordingWeakSignalAck, recordingOriginProvisional, recordingPoints: points }) =>
      !recordingWeakSignalAck &&
      !points.some(({ accuracy }) => accuracy !== null && accuracy <= TRAIL_SIGNAL_WARNING_M) &&
      shouldWarnWeakSignal({
        originProvisional: recordingOriginProvisional,
        originAccuracyM: points[0]?.accuracy ?? null,
        latestAccuracyM: points.at(-1)?.accuracy ?? null,
        pointCount: points.length,
      }),
  );
  // Null until a warning is due, so new points don't render this component again before that.
  const weakM = useAppStore(({ recordingPoints: points }) =>
    isDue && isWeak ? (points.at(-1)?.accuracy ?? points[0]?.accuracy ?? null) : null,
  );
  const isActive = useAppActive();
  // Stays open until it is answered or the app leaves, also when the signal improves: it keeps the accuracy
  // it warns of.
  const [warning, setWarning] = useState<{ accuracyM: number | null } | null>(null);
  // Set while rendering. The check for an existing warning ends the repetition and keeps the first
  // accuracy.
  if (isActive && isDue && isWeak && !warning) setWarning({ accuracyM: weakM });
  // Back in the app, the warning is raised anew if the signal is still weak.
  if (!isActive && warning) setWarning(null);

  const acknowledge = useAppStore((state) => state.acknowledgeWeakTrailSignal);
  const stop = useAppStore((state) => state.stopTrailRecording);
  // `warning` stays set after an answer, so this flag is what hides the dialog.
  function answer(act: () => void): void {
    setIsAnswered(true);
    act();
  }
  return (
    <DialogWindow
      visible={warning !== null && !isAnswered}
      // Only an answer closes it.
      onDismiss={() => {}}
      icon="triangle-exclamation"
      title={t("trail.weakSignalTitle")}
      message={
        warning?.accuracyM == null
          ? t("trail.weakSignalMessageNoFix")
          : t("trail.weakSignalMessage", { accuracy: units.distance(warning.accuracyM) })
      }
      stackActions
      actions={[
        {
          label: t("trail.weakSignalContinue"),
          onPress: () => answer(acknowledge),
        },
        { label: t("trail.weakSignalStop"), onPress: () => answer(stop) },
      ]}
    />
  );
}
