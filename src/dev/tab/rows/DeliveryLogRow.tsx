/*
 * Shows a summary of the logged deliveries in a settings row, and on a press prints the log and
 * opens its screen.
 */
import { router } from "expo-router";
import { entriesText } from "@/dev/deliveries/entryTexts";
import { useRead } from "@/dev/tab/useRead";
import { type DeliveryLogEntry, loadDeliveryLog } from "@/location/background/deliveryLog";
import {
  countProcesses,
  printDeliveryLog,
  processesText,
} from "@/location/background/deliveryReport";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";

function subtitleOf(entries: readonly DeliveryLogEntry[]): string {
  if (entries.length === 0) return "No deliveries logged yet";
  return `${entriesText(entries.length)} · ${processesText(countProcesses(entries))}`;
}

export function DeliveryLogRow({ label, position }: LiveRowProps) {
  const [entries] = useRead(loadDeliveryLog);
  function open() {
    // Not waited for, so the screen opens without delay.
    void printDeliveryLog();
    router.push("/delivery-log");
  }
  // Entries are undefined until the log is read; the empty list makes the row say "No deliveries
  // logged yet" until then.
  return (
    <SettingsRow
      icon="heart-pulse"
      iconStyle="solid"
      label={label}
      subtitle={subtitleOf(entries ?? [])}
      position={position}
      onPress={open}
    />
  );
}
