/*
 * Shows the log of published rally positions in the generic LogScreen. The gap limit is derived
 * here and goes to both the summary and the rows, so the two agree on what counts as late.
 */
import { LogScreen } from "@/dev/logs/LogScreen";
import {
  buildRallyLogReport,
  clearRallyPublishLog,
  loadRallyPublishLog,
  toLogRow,
} from "@/rally/sharing/publishLog";
import { resolveRallyProfile } from "@/rules/rally";
import { useAppStore } from "@/store/appStore";
import { LogRow } from "./LogRow";
import { maxGapSeconds, summaryOf } from "./summary";

/** The log of the positions published to rallies. */
export function RallyLogScreen() {
  const mode = useAppStore((state) => state.rallyUpdateMode);
  const baselineMs = useAppStore((state) => state.devRallyNormalIntervalMs);
  // Comes from the current settings, so changing the mode also changes which older entries are
  // marked.
  const maxGapS = maxGapSeconds(resolveRallyProfile(mode, baselineMs).intervalMs);
  return (
    <LogScreen
      title="Rally publish log"
      load={loadRallyPublishLog}
      clear={clearRallyPublishLog}
      report={buildRallyLogReport}
      summary={(entries) => summaryOf(entries, maxGapS)}
      whenEmpty="Nothing logged yet. Publishes appear here as they happen."
      row={(entry, older) => <LogRow row={toLogRow(entry, older)} maxGapS={maxGapS} />}
    />
  );
}
