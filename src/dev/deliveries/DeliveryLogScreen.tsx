/*
 * Shows the delivery log of the background location service by handing its loader, clearer and
 * text builders to the generic LogScreen. That screen holds the entries and passes them back to
 * these functions, so this one keeps no state.
 */
import { LogScreen } from "@/dev/logs/LogScreen";
import {
  clearDeliveryLog,
  type DeliveryLogEntry,
  loadDeliveryLog,
} from "@/location/background/deliveryLog";
import {
  countProcesses,
  deliveryReport,
  formatBatteryDrain,
  processesText,
} from "@/location/background/deliveryReport";
import { EntryRow } from "./EntryRow";
import { entriesText } from "./entryTexts";

/**
 * LogScreen calls this for an empty log too, once loading is done, hence the early return.
 */
function summary(entries: readonly DeliveryLogEntry[]): string {
  if (entries.length === 0) return "Empty — the location service hasn't run yet";
  const processes = processesText(countProcesses(entries));
  return `${entriesText(entries.length)} across ${processes} · same epoch across a gap = we were never killed`;
}

/** The delivery log of the background location service. */
export const DeliveryLogScreen = () => (
  <LogScreen
    title="Delivery log"
    load={loadDeliveryLog}
    clear={clearDeliveryLog}
    report={deliveryReport}
    summary={summary}
    highlight={formatBatteryDrain}
    whenEmpty="Nothing logged yet. Start a rally or a trail and entries appear here."
    row={(entry, older) => <EntryRow entry={entry} older={older} />}
  />
);
