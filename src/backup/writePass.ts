import { APP_VERSION } from "@/platform/appInfo";
import { useAppStore } from "@/store/appStore";
import { type BackupRecord, plainMembers, recordsOf } from "@/store/backupChanges";
import type { Json } from "@/lib/isRecord";
import type { BackupBase, BackupChange } from "@/store/types";
import { keyOf, readBackup, readStamps } from "./backupDocument";
import type { BackupCloud } from "./cloud";
import { deviceId } from "./deviceId";
import { mergeBackup } from "./mergeBackup";

/** A megabyte goes through on a slow network too, and what has gone through need not go again. */
const PART_LENGTH = 1_000_000;

const hasNews = (found: BackupBase["stamps"], known: BackupBase["stamps"]) =>
  Object.entries(found).some(([device, stamp]) => stamp > (known[device] ?? 0));

function isChangedThere(there: BackupRecord, { members, removed = {} }: BackupChange): boolean {
  return Object.entries(plainMembers(there)).some(
    ([member, value]) => removed[member] !== value && !members.includes(member),
  );
}

/** Adds what other phones have written to this one, and works out what the cloud lacks. */
function takeOver(uid: string, document: unknown, stamps: BackupBase["stamps"]): void {
  const state = useAppStore.getState();
  const { backup, positions } = readBackup(document);
  const there = recordsOf(backup);
  const base = state.backupBase?.uid === uid ? state.backupBase : null;
  // Changes since the backup of another account say nothing about this one.
  const changes = base ? state.backupChanges : {};

  // The cloud keeps a removed record that another phone has changed since.
  const removals = Object.entries(changes).filter(([name, change]) => {
    const record = there.get(name);
    return change.removed && record && !isChangedThere(record, change);
  });
  const unwanted = [
    ...removals.map(([name]) => name),
    ...state.trashedPins.map(({ id }) => `pins/${id}`),
  ];
  const merged = mergeBackup(state, backup, new Set(unwanted));
  state.importBackup(merged);

  // Without other writers, this phone's records are newer than those in the cloud.
  const isOnlyWriter = Object.keys(stamps).join() === state.backupDeviceId;
  const backupChanges = Object.fromEntries(removals);
  for (const name of recordsOf(merged).keys()) {
    const members = changes[name]?.members ?? [];
    const isNew = !there.has(name) || (!base && isOnlyWriter);
    if (isNew || members.length > 0) backupChanges[name] = { members, isNew };
  }
  useAppStore.setState({
    // Early releases wipe the stamps of other devices, and these must never go back.
    backupBase: { uid, stamps: { ...base?.stamps, ...stamps }, positions },
    backupChanges,
  });
}

/** The part of an update that concerns one changed record. */
function updateOf(
  name: string,
  { members, isNew, removed }: BackupChange,
  record: BackupRecord | undefined,
  position: string | undefined,
): Json {
  const collection = name.slice(0, name.indexOf("/"));
  const path = `${collection}/${position ?? keyOf(name)}`;
  // A record that this phone has lost stays in the cloud.
  if (!record) return removed ? { [path]: null } : {};
  // An early release may have put another record at the position: members of the two must not mix.
  if (isNew || position || collection === "trails") return { [path]: record };
  const isMoved = members.includes("latitude") || members.includes("longitude");
  const changed = isMoved ? [...members, "latitude", "longitude"] : members;
  const values = record as unknown as Json;
  return Object.fromEntries(changed.map((member) => [`${path}/${member}`, values[member] ?? null]));
}

/** As many of the changes as one request may carry. */
function nextPart(): { changes: Set<BackupChange>; update: Json } {
  const state = useAppStore.getState();
  const records = recordsOf(state);
  const changes = new Set<BackupChange>();
  const update: Json = {};
  let length = 0;
  for (const [name, change] of Object.entries(state.backupChanges)) {
    const added = updateOf(name, change, records.get(name), state.backupBase?.positions[name]);
    length += JSON.stringify(added).length;
    if (length > PART_LENGTH && changes.size > 0) break;
    changes.add(change);
    Object.assign(update, added);
  }
  return { changes, update };
}

/** Rides along with every write. */
function newMeta(): Json {
  const device = deviceId();
  const base = useAppStore.getState().backupBase!;
  const stamp = Math.max(Date.now(), (base.stamps[device] ?? 0) + 1);
  // Saved before the write, whose answer may be lost: a phone needn't read what it wrote itself.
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

/** Returns whether there was anything to write. */
async function writeChanges(cloud: BackupCloud, ensureActive: () => void): Promise<boolean> {
  for (let hasWritten = false; ; hasWritten = true) {
    ensureActive();
    const { changes, update } = nextPart();
    if (changes.size === 0) return hasWritten;
    await cloud.merge({ ...update, ...newMeta() });
    // A record that was changed again during the write has a new entry, which stays.
    const entries = Object.entries(useAppStore.getState().backupChanges);
    const left = entries.filter(([, change]) => !changes.has(change));
    useAppStore.setState({ backupChanges: Object.fromEntries(left) });
  }
}

async function pass(cloud: BackupCloud, uid: string, ensureActive: () => void): Promise<boolean> {
  const stamps = readStamps(await cloud.readMeta());
  // No backup there: it may have been deleted from another phone, and the account with it.
  if (!stamps) await cloud.confirmAccount();
  const { backupBase } = useAppStore.getState();
  if (!stamps || backupBase?.uid !== uid || hasNews(stamps, backupBase.stamps)) {
    const document = await cloud.readAll();
    ensureActive();
    takeOver(uid, document, stamps ?? {});
  }
  return writeChanges(cloud, ensureActive);
}

/**
 * Brings the backup to the state of this phone, after adding what other phones have written.
 * `ensureActive` throws once the backup is switched off.
 */
export async function writePass(
  cloud: BackupCloud,
  uid: string,
  ensureActive: () => void,
): Promise<void> {
  const hasWritten = await pass(cloud, uid, ensureActive);
  // Another phone may have written in the same moment.
  if (hasWritten) await pass(cloud, uid, ensureActive);
}
