import { useEffect } from "react";
import { startAfter } from "@/lib/startAfter";
import { untilLoaded } from "@/platform/untilLoaded";
import { useAppStore } from "@/store/appStore";

/** Outside the component, because the React compiler skips components that contain an import. */
const loadBackupSync = () => import("./backupSync");

/** Runs the backup while it is switched on. Its code and the cloud client load only then. */
export function BackupSyncManager() {
  const isOn = useAppStore((state) => state.cloudBackupEnabled);
  useEffect(() => {
    if (!isOn) return;
    const loading = untilLoaded("the backup", loadBackupSync);
    return startAfter(loading, ({ startBackupSync }) => startBackupSync());
  }, [isOn]);
  return null;
}
