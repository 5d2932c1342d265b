/*
 * Lets a developer record GPS fixes, replay a recording and export, copy or delete the stored
 * logs. Whether a recording or replay runs is kept in the app store; the screen reads both values
 * and changes them through the store's setters. The list of logs is local state, read again on
 * focus, after a deletion and when a recording or replay starts or ends. Recording and replay
 * exclude each other here through disabled buttons.
 */
import { useFocusEffect } from "expo-router";
import { useCallback, useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import {
  deleteGpsLog,
  exportGpsLog,
  type GpsLogInfo,
  gpsLogUri,
  listGpsLogs,
} from "@/location/gpsLog/logs";
import { copyText } from "@/platform/clipboard";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Text } from "@/ui/text/Text";
import { useCopied } from "@/ui/useCopied";
import { LogCard } from "./LogCard";
import { ToneButton } from "./ToneButton";

const EXPLANATION =
  "Records every GPS fix the app accepts, plus the compass sensor at 4 Hz. Replay feeds the fixes " +
  "back at their original timing in place of the live GPS — start a replay, then open navigation " +
  "to the same destination. The compass stays live during a replay.";
const RECORDING =
  "Recording · keep the app in the foreground. For a 1 Hz trace, stay on the navigate screen in " +
  "map view or with SPD showing";

/**
 * A failed read counts as an empty list, so the screen then shows "No recordings yet." instead of
 * an error.
 */
const readList = () => listGpsLogs().catch((): GpsLogInfo[] => []);
/**
 * getState gives access to the setter without subscribing, so these helpers can live outside the
 * component.
 */
const record = (on: boolean) => useAppStore.getState().setDevGpsRecording(on);
/**
 * Passing null stops the replay.
 */
const replay = (name: string | null) => useAppStore.getState().setDevGpsReplayFile(name);

/** Records and replays GPS logs. */
export function GpsLogsScreen() {
  const colors = useM3Colors();
  const isRecording = useAppStore((state) => state.devGpsRecording);
  const playing = useAppStore((state) => state.devGpsReplayFile);
  // null until the first read finishes; meanwhile neither the logs nor the empty message appear.
  const [logs, setLogs] = useState<GpsLogInfo[] | null>(null);
  // Name of the log whose delete button was tapped once. Holding a single name means that tapping
  // "Delete" on another log withdraws the first request.
  const [deleting, setDeleting] = useState<string | null>(null);
  // Result of the latest export. It replaces the label of that log's button, and a later result
  // for another log restores the first one to "Export".
  const [exported, setExported] = useState<{ name: string; label: string } | null>(null);

  // useCallback keeps the effect from running again on each render while the screen is focused.
  // void discards the promise, since an effect may return nothing but a cleanup function.
  useFocusEffect(useCallback(() => void readList().then(setLogs), []));
  // A recording or replay that starts or ends changes the list.
  useEffect(() => void readList().then(setLogs), [isRecording, playing]);

  async function exportLog(name: string) {
    try {
      // A falsy result leaves the label as it was; an exception is reported as "Export failed" on
      // the button.
      if (await exportGpsLog(name)) setExported({ name, label: "Exported" });
    } catch {
      setExported({ name, label: "Export failed" });
    }
  }
  async function deleteLog(name: string) {
    // Cleared before the deletion starts, so the button goes back to "Delete" at once and a second
    // confirmation can't be tapped meanwhile.
    setDeleting(null);
    await deleteGpsLog(name).catch((error: unknown) =>
      console.warn("[gps-log] could not delete", name, error),
    );
    // Read from storage even after a failed deletion, so a log that couldn't be removed stays in
    // the list.
    setLogs(await readList());
  }

  // Recording takes precedence over a replay, and "Idle" needs both to be off.
  const status = isRecording ? RECORDING : playing === null ? "Idle" : `Replaying ${playing}`;
  return (
    <ScrollingSubScreen title="GPS Record & Replay" bottomRoom={48} style={styles.content}>
      <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>{EXPLANATION}</Text>
      <View style={styles.controls}>
        {isRecording ? (
          <ToneButton label="Stop recording" tone="danger" onPress={() => record(false)} />
        ) : (
          <ToneButton
            label="Start recording"
            tone="primary"
            disabled={playing !== null}
            onPress={() => record(true)}
          />
        )}
        {playing !== null && (
          <ToneButton label="Stop replay" tone="danger" onPress={() => replay(null)} />
        )}
      </View>
      <Text aria-live="polite" style={[styles.text, { color: colors.onSurface }]}>
        {status}
      </Text>
      {logs?.length === 0 && (
        <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>No recordings yet.</Text>
      )}
      {logs?.map((log) => {
        const { name } = log;
        // The playing log offers "Stop" in place of "Replay" and can't be deleted. Replay is also
        // disabled during a recording and for a log without fixes, which has nothing to feed back.
        const isPlaying = name === playing;
        return (
          <LogCard key={name} log={log} isPlaying={isPlaying}>
            {isPlaying ? (
              <ToneButton label="Stop" tone="danger" onPress={() => replay(null)} />
            ) : (
              <ToneButton
                label="Replay"
                tone="primary"
                disabled={isRecording || log.fixCount === 0}
                onPress={() => replay(name)}
              />
            )}
            <ToneButton
              label={exported?.name === name ? exported.label : "Export"}
              tone="neutral"
              onPress={() => void exportLog(name)}
            />
            <CopyPathButton name={name} />
            <ToneButton
              // The key makes it another button, which a double tap on "Delete" doesn't press.
              key={deleting === name ? "confirm" : "delete"}
              label={deleting === name ? "Confirm delete" : "Delete"}
              tone="danger"
              disabled={isRecording || isPlaying}
              onPress={() => (deleting === name ? void deleteLog(name) : setDeleting(name))}
            />
          </LogCard>
        );
      })}
    </ScrollingSubScreen>
  );
}

/**
 * The controls wrap, so the buttons move to a new line on a narrow screen.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: SETTINGS_GUTTER, gap: 12 },
  text: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  controls: { flexDirection: "row", flexWrap: "wrap", gap: 8 },
});

/**
 * A component of its own because useCopied is a hook and can't be called inside the map over the
 * logs. It also gives each card a separate "Copied" state.
 */
function CopyPathButton({ name }: { name: string }) {
  const [copied, confirmCopy] = useCopied();
  async function copyPath() {
    if (await copyText(gpsLogUri(name))) confirmCopy();
  }
  return (
    <ToneButton
      label={copied ? "Copied" : "Copy path"}
      tone="neutral"
      onPress={() => void copyPath()}
    />
  );
}
