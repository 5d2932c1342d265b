import { useEffect } from "react";
import { startAfter } from "@/lib/startAfter";
import { untilLoaded } from "@/platform/untilLoaded";
import { useAppStore } from "@/store/appStore";

/** Stands apart, because the React compiler skips a component with an import in it. */
const loadBackupSync = () => import("./backupSync");

/** Runs the backup while it is switched on; its code, and the cloud's client, load only then. */
export function BackupSyncManager() {
  const isOn = useAppStore((state) => state.cloudBackupEnabled);
  useEffect(() => {
    if (!isOn) return;
    const loading = untilLoaded("the backup", loadBackupSync);
    return startAfter(loading, ({ startBackupSync }) => startBackupSync());
  }, [isOn]);
  return null;
}
