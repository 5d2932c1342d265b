import * as v from "valibot";
import { reasonOf } from "@/lib/reasonOf";
import { storage } from "@/platform/storage";
import type { Prints } from "./fingerprint";
import type { Stamps } from "./readBackup";

const KEY = "pellmora-backup-ledger";

/** One record in the cloud: under which key of its collection, and what it held when it was written. */
export interface Entry {
  key: string;
  prints: Prints;
}

const numbers = v.record(v.string(), v.number());
const storedSchema = v.object({
  uid: v.string(),
  stamps: v.nullable(numbers),
  entries: v.record(v.string(), v.object({ key: v.string(), prints: numbers })),
});

/**
 * What this device knows to lie in the cloud, so that a start sends what has changed since, and not
 * everything. Whatever it doesn't know is read or written again.
 */
export interface Ledger {
  uid: string;
  /** The writes of all devices that this one has taken into account; null when it can't tell. */
  stamps: Stamps | null;
  /** By the records' names. */
  entries: Map<string, Entry>;
}

const emptyLedger = (uid: string): Ledger => ({ uid, stamps: null, entries: new Map() });

/**
 * That of another account is worth nothing, and is forgotten: what somebody else throws away on this
 * phone stays in the backup of whoever was signed in before.
 */
export async function loadLedger(uid: string): Promise<Ledger> {
  try {
    const text = await storage.getItem(KEY);
    const stored = text === null ? null : v.parse(storedSchema, JSON.parse(text));
    if (stored?.uid !== uid) return emptyLedger(uid);
    return { uid, stamps: stored.stamps, entries: new Map(Object.entries(stored.entries)) };
  } catch (error) {
    console.warn("[backupSync] the ledger can't be read:", reasonOf(error));
    return emptyLedger(uid);
  }
}

export async function saveLedger({ uid, stamps, entries }: Ledger): Promise<void> {
  const text = JSON.stringify({ uid, stamps, entries: Object.fromEntries(entries) });
  try {
    await storage.setItem(KEY, text);
  } catch (error) {
    // The next start sends more than it would have to.
    console.warn("[backupSync] the ledger can't be written:", reasonOf(error));
  }
}
