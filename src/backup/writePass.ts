import { APP_VERSION } from "@/platform/appInfo";
import { useAppStore } from "@/store/appStore";
import { inTurns } from "@/lib/inTurns";
import { type Change, changesFor, partsOf } from "./changes";
import type { Cloud } from "./cloud";
import { type Backup, backupOf, isSameBackup, nameOf, recordsOf } from "./collections";
import { deviceId } from "./deviceId";
import { differences, fingerprint, lookThrough } from "./fingerprint";
import { type Entry, type Ledger, saveLedger } from "./ledger";
import { mergeBackup } from "./mergeBackup";
import { readBackup, type Stamps } from "./readBackup";

/** Rides along with every write. */
function metaMembers(): string[] {
  const serverTime = { ".sv": "timestamp" };
  const device = deviceId();
  const meta = {
    updatedAt: serverTime,
    deviceId: device,
    appVersion: APP_VERSION,
    schemaVersion: 1,
    platform: "android",
    [`devices/${device}`]: serverTime,
  };
  return Object.entries(meta).map(([key, value]) => `"meta/${key}":${JSON.stringify(value)}`);
}

const trashed = () => useAppStore.getState().trashedPins.map(({ id }) => nameOf("pins", id));

/**
 * What was here at the last look and is gone, and what is in the trash while the cloud has it. Pins go
 * through the trash, or when their time is up: where any went otherwise, this phone has lost part of
 * its state, and the cloud keeps it.
 */
function removedSince(earlier: Backup, { entries }: Ledger): Set<string> {
  const now = recordsOf(useAppStore.getState());
  const thrownAway = new Set(trashed());
  const isLost = ({ id, expiresAt = Infinity }: Backup["pins"][number]) => {
    const name = nameOf("pins", id);
    return !now.has(name) && !thrownAway.has(name) && expiresAt > Date.now();
  };
  const gone = earlier.pins.some(isLost)
    ? []
    : [...recordsOf(earlier).keys()].filter((name) => !now.has(name));
  return new Set([...gone, ...[...thrownAway].filter((name) => entries.has(name))]);
}

/**
 * Takes over what another phone has written. A record that both have stays as this phone has it, and
 * in the cloud as the other wrote it until it is changed here. What was removed here goes there too,
 * unless the other phone has changed it since.
 */
async function takeOver(
  cloud: Cloud,
  ledger: Ledger,
  stamps: Stamps | null,
  earlier: Backup,
  stillWanted: () => void,
): Promise<void> {
  const { backup, keys } = readBackup(await cloud.read());
  const there = recordsOf(backup);
  const unknown = [...there].filter(([name]) => !ledger.entries.has(name));
  await inTurns(lookThrough(unknown.map(([, record]) => record)));
  stillWanted();

  const before = recordsOf(earlier);
  const removed = removedSince(earlier, ledger);
  for (const name of removed) {
    const record = there.get(name);
    const known = ledger.entries.get(name)?.prints ?? fingerprint(before.get(name)!);
    if (record && differences(known, fingerprint(record)).length > 0) removed.delete(name);
  }
  const own = backupOf(useAppStore.getState());
  const merged = mergeBackup(own, backup, new Set([...removed, ...trashed()]));
  if (!isSameBackup(merged, own)) useAppStore.getState().importBackup(merged);

  const here = recordsOf(merged);
  // Its own older records this phone writes anew; another's may be newer, and the only ones left.
  const isShared = Object.keys(stamps ?? {}).some((device) => device !== deviceId());
  const entries = new Map<string, Entry>();
  for (const [name, key] of keys) {
    if (!here.has(name) && !removed.has(name)) continue;
    const found = (isShared && here.get(name)) || there.get(name)!;
    entries.set(name, { key, prints: ledger.entries.get(name)?.prints ?? fingerprint(found) });
  }
  ledger.entries = entries;
}

function isSame(one: Stamps | null, other: Stamps | null): boolean {
  if (!one || !other) return false;
  const devices = Object.keys({ ...one, ...other });
  return devices.every((device) => one[device] === other[device]);
}

/** Returns the stamps after the last write; null when there was nothing to write. */
async function writeAll(
  cloud: Cloud,
  ledger: Ledger,
  changes: readonly Change[],
  stillWanted: () => void,
): Promise<Stamps | null> {
  let stamps: Stamps | null = null;
  for (const { changes: written, members } of partsOf(changes)) {
    stillWanted();
    const known = ledger.stamps;
    // Until it is known how this write has ended.
    ledger.stamps = null;
    // If it arrives and nobody hears of it, what was in it tells what is changed here afterwards.
    const fresh = written.filter(({ name, record }) => record && !ledger.entries.has(name));
    for (const { name, entry } of fresh) ledger.entries.set(name, entry);
    if (fresh.length > 0) await saveLedger(ledger);
    await cloud.merge([...members, ...metaMembers()]);
    for (const { name, record, entry } of written) {
      if (record) ledger.entries.set(name, entry);
      else ledger.entries.delete(name);
    }
    stamps = await cloud.readStamps();
    const device = deviceId();
    // Only its own: what others have written meanwhile is still to be taken over.
    if (stamps?.[device]) ledger.stamps = { ...known, [device]: stamps[device] };
    await saveLedger(ledger);
  }
  return stamps;
}

/**
 * Brings the cloud to the state of this phone, after taking over what others have added there, and
 * returns that state. `earlier` is the state of the last time: what has gone since, a person removed.
 * `stillWanted` throws once the backup has been switched off.
 */
export async function writePass(
  cloud: Cloud,
  ledger: Ledger,
  earlier: Backup,
  stillWanted: () => void,
  isRepeat = false,
): Promise<Backup> {
  const stamps = await cloud.readStamps();
  // Nothing there: it may have been deleted from another phone, and the account with it.
  if (!stamps) await cloud.confirmAccount();
  if (!isSame(stamps, ledger.stamps)) {
    await takeOver(cloud, ledger, stamps, earlier, stillWanted);
    ledger.stamps = stamps;
    await saveLedger(ledger);
  }
  const state = backupOf(useAppStore.getState());
  const records = recordsOf(state);
  const removed = removedSince(earlier, ledger);
  await inTurns(lookThrough([...records.values()]));
  const changes = changesFor(records, removed, ledger);
  const after = await writeAll(cloud, ledger, changes, stillWanted);
  const isAlone = after === null || isSame(after, ledger.stamps);
  // Once only: a cloud that never shows what was written would be written to without end.
  return isAlone || isRepeat ? state : writePass(cloud, ledger, state, stillWanted, true);
}
