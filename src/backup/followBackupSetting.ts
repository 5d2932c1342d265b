import { untilLoaded } from "@/platform/untilLoaded";
import { onceHydrated, useAppStore } from "@/store/appStore";

/** Runs the backup while it is switched on; its code, and the cloud's client, load only then. */
export function followBackupSetting(): () => void {
  let stopSync: (() => void) | null = null;
  /** Counts the switchings: a load that ends after another one starts nothing. */
  let turn = 0;

  async function follow(isOn: boolean): Promise<void> {
    turn += 1;
    const own = turn;
    stopSync?.();
    stopSync = null;
    if (!isOn) return;
    const { startBackupSync } = await untilLoaded("the backup", () => import("./backupSync"));
    if (own === turn) stopSync = startBackupSync();
  }

  let stopStore = () => {};
  const cancelStart = onceHydrated(() => {
    void follow(useAppStore.getState().cloudBackupEnabled);
    stopStore = useAppStore.subscribe((state, before) => {
      if (state.cloudBackupEnabled !== before.cloudBackupEnabled) {
        void follow(state.cloudBackupEnabled);
      }
    });
  });
  return () => {
    cancelStart();
    stopStore();
    void follow(false);
  };
}
