/*
 * Sums up the rally publish log in a settings row, and on a press prints the log and opens its
 * screen.
 */
import { router } from "expo-router";
import { agoLabel } from "@/dev/tab/ageText";
import { useRead } from "@/dev/tab/useRead";
import { useSecondClock } from "@/dev/tab/useSecondClock";
import { loadRallyPublishLog, printRallyPublishLog } from "@/rally/sharing/publishLog";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";

export function PublishLogRow({ label, position }: LiveRowProps) {
  const [log] = useRead(loadRallyPublishLog);
  const now = useSecondClock();
  // Undefined both while the log is being read and when it is empty, so both say "No publishes
  // yet". An entry 75,000 ms old reads "1m15s ago".
  const newest = log?.[0];
  return (
    <SettingsRow
      icon="list-check"
      iconStyle="solid"
      label={label}
      subtitle={
        newest
          ? `${log.length} publish(es) · newest ${agoLabel(now - newest.at)} ago`
          : "No publishes yet"
      }
      position={position}
      onPress={() => {
        void printRallyPublishLog();
        router.push("/rally-log");
      }}
    />
  );
}
