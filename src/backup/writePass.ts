import { SERVER_TIME } from "@/cloud/rest";
import { inTime } from "@/lib/inTime";
import type { Json } from "@/lib/isRecord";
import { APP_VERSION } from "@/platform/appInfo";
import { flushPersistedState, useAppStore } from "@/store/appStore";
import { recordsOf, toQueue, wholeQueue } from "@/store/backupQueue";
import { withoutKeys } from "@/store/records";
import { LISTED, movesFromList } from "./backupDocument";
import type { BackupCloud } from "./cloud";
import { deviceId } from "./deviceId";

/** Characters per request. A large backup is written in parts, so that a failure repeats only one. */
const MAX_REQUEST_LENGTH = 1_000_000;

/** Longer than the store waits until it sets `storageFails`. */
const STORAGE_TIMEOUT_MS = 15_000;

/** The next records of the queue, as many as fit into one request, and their keys in the queue. */
function nextPart(): { keys: Set<string>; update: Json } {
  const state = useAppStore.getState();
  const records = recordsOf(state);
  const keys = new Set<string>();
  const update: Json = {};
  let length = 0;
  for (const [key, { path, isDeleted }] of Object.entries(state.backupQueue)) {
    const record = records.get(path);
    // The deletion isn't stored: after a restart the record would be here again, but not in the backup.
    if (!record && isDeleted && state.storageFails) continue;
    // Damaged storage: the record is missing, or its points can't be read. Keeps the backup's copy.
    const isLost = record ? "points" in record && record.points.length === 0 : !isDeleted;
    if (!isLost) {
      const value = record ?? null;
      length += JSON.stringify(value).length;
      if (length > MAX_REQUEST_LENGTH && keys.size > 0) break;
      update[path] = value;
    }
    keys.add(key);
  }
  return { keys, update };
}

/**
 * Writes the queued records; first all of them, if the backup has not been written since it was switched
 * on or belongs to another account. `ensureActive` throws if the backup has been switched off.
 */
export async function writePass(
  cloud: BackupCloud,
  uid: string,
  ensureActive: () => void,
): Promise<void> {
  async function write(update: Json): Promise<void> {
    ensureActive();
    const meta = {
      updatedAt: SERVER_TIME,
      deviceId: deviceId(),
      appVersion: APP_VERSION,
      schemaVersion: 1,
      platform: "android",
    };
    await cloud.merge({ ...update, meta });
  }

  await cloud.confirmAccount();
  if (useAppStore.getState().backupAccount !== uid) {
    for (const collection of LISTED) {
      const moves = movesFromList(collection, await cloud.read(collection));
      if (Object.keys(moves).length > 0) await write(moves);
    }
    ensureActive();
    // A restore in the meantime sets the account and fills the queue itself.
    if (useAppStore.getState().backupAccount !== uid) {
      useAppStore.setState((state) => ({ backupAccount: uid, backupQueue: wholeQueue(state) }));
    }
  }
  for (;;) {
    // A kill must not undo a change that is already in the backup.
    await inTime(flushPersistedState(), STORAGE_TIMEOUT_MS).catch(() => {});
    const { keys, update } = nextPart();
    if (keys.size === 0) return;
    await write(update);
    useAppStore.setState(({ backupQueue }) => toQueue(withoutKeys(backupQueue, keys)));
  }
}
