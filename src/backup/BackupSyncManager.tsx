import { useEffect } from "react";
import { untilLoaded } from "@/platform/untilLoaded";
import { useAppStore } from "@/store/appStore";

/** Stands apart, because the React compiler skips a component with an import in it. */
const loadBackupSync = () => import("./backupSync");

/** Runs the backup while it is switched on; its code, and the cloud's client, load only then. */
export function BackupSyncManager() {
  const isOn = useAppStore((state) => state.cloudBackupEnabled);
  useEffect(() => {
    if (!isOn) return;
    let isWanted = true;
    let stop = () => {};
    void untilLoaded("the backup", loadBackupSync).then(({ startBackupSync }) => {
      if (isWanted) stop = startBackupSync();
    });
    return () => {
      isWanted = false;
      stop();
    };
  }, [isOn]);
  return null;
}
