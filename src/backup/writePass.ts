import { APP_VERSION } from "@/platform/appInfo";
import { useAppStore } from "@/store/appStore";
import { type BackupRecord, plainMembers, recordsOf } from "@/store/backupChanges";
import type { Json } from "@/lib/isRecord";
import type { BackupBase, BackupChange } from "@/store/types";
import { keyOf, readBackup, readStamps } from "./backupDocument";
import type { BackupCloud } from "./cloud";
import { deviceId } from "./deviceId";
import { mergeBackup } from "./mergeBackup";

/** Characters per request. A large backup is written in parts, so that a failure repeats only one. */
const MAX_REQUEST_LENGTH = 1_000_000;

/** Whether another device has written to the backup since it was last read. */
const hasNewWrites = (found: BackupBase["stamps"], known: BackupBase["stamps"]) =>
  Object.entries(found).some(([device, stamp]) => stamp > (known[device] ?? 0));

/** Whether another device has changed a record that was removed on this one. */
function isChangedRemotely(remote: BackupRecord, { members, removed = {} }: BackupChange): boolean {
  return Object.entries(plainMembers(remote)).some(
    ([member, value]) => removed[member] !== value && !members.includes(member),
  );
}

/** Adds the records of other devices to this one, and determines what the backup lacks. */
function mergeDocument(uid: string, document: unknown, stamps: BackupBase["stamps"]): void {
  const state = useAppStore.getState();
  const { backup, positions } = readBackup(document);
  const remote = recordsOf(backup);
  const base = state.backupBase?.uid === uid ? state.backupBase : null;
  // The stored changes may belong to the backup of another account.
  const changes = base ? state.backupChanges : {};

  // A removed record stays in the backup if another device has changed it since.
  const removals = Object.entries(changes).filter(([name, change]) => {
    const record = remote.get(name);
    return change.removed && record && !isChangedRemotely(record, change);
  });
  const unwanted = [
    ...removals.map(([name]) => name),
    ...state.trashedPins.map(({ id }) => `pins/${id}`),
  ];
  const merged = mergeBackup(state, backup, new Set(unwanted));
  state.importBackup(merged);

  // If no other device has written, this one's records are newer than those in the backup.
  const isOnlyWriter = Object.keys(stamps).join() === state.backupDeviceId;
  const backupChanges = Object.fromEntries(removals);
  for (const name of recordsOf(merged).keys()) {
    const members = changes[name]?.members ?? [];
    const isNew = !remote.has(name) || (!base && isOnlyWriter);
    if (isNew || members.length > 0) backupChanges[name] = { members, isNew };
  }
  useAppStore.setState({
    // Early releases delete the stamps of other devices, so the known ones are kept.
    backupBase: { uid, stamps: { ...base?.stamps, ...stamps }, positions },
    backupChanges,
  });
}

/** The part of an update for one changed record. */
function updateOf(
  name: string,
  { members, isNew, removed }: BackupChange,
  record: BackupRecord | undefined,
  position: string | undefined,
): Json {
  const collection = name.slice(0, name.indexOf("/"));
  const path = `${collection}/${position ?? keyOf(name)}`;
  // A record that is missing here but was not removed by the user stays in the backup.
  if (!record) return removed ? { [path]: null } : {};
  // The points can't be read on this device. Its copy in the backup may be intact.
  if ("points" in record && record.points.length === 0) return {};
  // Written as a whole, since an early release may have stored another record at this position.
  if (isNew || position || collection === "trails") return { [path]: record };
  const isMoved = members.includes("latitude") || members.includes("longitude");
  const changed = isMoved ? [...members, "latitude", "longitude"] : members;
  const values = record as unknown as Json;
  return Object.fromEntries(changed.map((member) => [`${path}/${member}`, values[member] ?? null]));
}

/** The next changes, as many as fit into one request. */
function nextPart(): { changes: Set<BackupChange>; update: Json } {
  const state = useAppStore.getState();
  const records = recordsOf(state);
  const changes = new Set<BackupChange>();
  const update: Json = {};
  let length = 0;
  for (const [name, change] of Object.entries(state.backupChanges)) {
    const added = updateOf(name, change, records.get(name), state.backupBase?.positions[name]);
    length += JSON.stringify(added).length;
    if (length > MAX_REQUEST_LENGTH && changes.size > 0) break;
    changes.add(change);
    Object.assign(update, added);
  }
  return { changes, update };
}

/** The document's `meta`, written with every update. */
function newMeta(): Json {
  const device = deviceId();
  const base = useAppStore.getState().backupBase!;
  const stamp = Math.max(Date.now(), (base.stamps[device] ?? 0) + 1);
  // Saved before the write, whose reply may be lost. Otherwise this device would read its own write.
  useAppStore.setState({ backupBase: { ...base, stamps: { ...base.stamps, [device]: stamp } } });
  return {
    "meta/updatedAt": { ".sv": "timestamp" },
    "meta/deviceId": device,
    "meta/appVersion": APP_VERSION,
    "meta/schemaVersion": 1,
    "meta/platform": "android",
    [`meta/devices/${device}`]: stamp,
  };
}

/** Writes all changes. Returns whether there were any. */
async function writeChanges(cloud: BackupCloud, ensureActive: () => void): Promise<boolean> {
  for (let hasWritten = false; ; hasWritten = true) {
    ensureActive();
    const { changes, update } = nextPart();
    if (changes.size === 0) return hasWritten;
    await cloud.merge({ ...update, ...newMeta() });
    // Keeps the changes that were made during the write.
    const entries = Object.entries(useAppStore.getState().backupChanges);
    const left = entries.filter(([, change]) => !changes.has(change));
    useAppStore.setState({ backupChanges: Object.fromEntries(left) });
  }
}

async function pass(cloud: BackupCloud, uid: string, ensureActive: () => void): Promise<boolean> {
  const stamps = readStamps(await cloud.readMeta());
  // Without a backup, the account may have been deleted on another device.
  if (!stamps) await cloud.confirmAccount();
  const { backupBase } = useAppStore.getState();
  if (!stamps || backupBase?.uid !== uid || hasNewWrites(stamps, backupBase.stamps)) {
    const document = await cloud.readAll();
    ensureActive();
    mergeDocument(uid, document, stamps ?? {});
  }
  return writeChanges(cloud, ensureActive);
}

/**
 * Merges the backup into this device's data, then writes the changes. `ensureActive` throws if the backup
 * has been switched off.
 */
export async function writePass(
  cloud: BackupCloud,
  uid: string,
  ensureActive: () => void,
): Promise<void> {
  const hasWritten = await pass(cloud, uid, ensureActive);
  // Another device may have written at the same time.
  if (hasWritten) await pass(cloud, uid, ensureActive);
}
