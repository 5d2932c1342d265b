import type { Backup, Collection } from "@/store/backupChanges";
import { isRecord, type Json } from "@/lib/isRecord";
import { readRecord } from "@/store/readField";
import { guessSchema, pinGroupSchema, pinSchema, trailSchema } from "@/store/schemas";
import type { BackupBase, Guess, Pin, PinGroup, Trail } from "@/store/types";

/*
 * The backup document at `users/{uid}` has the fields of `Backup` and `meta`. Each record is stored under
 * a key of its own, so that devices can write at the same time. Early releases write whole lists, which
 * the database stores by position.
 */

// oxlint-disable-next-line no-control-regex
const SPECIAL_IN_KEY = /[_.$#[\]/\u0000-\u001f\u007f]/g;

/** The key of a record, from its name such as "pins/a1b2". Never digits alone, which mean a position. */
export function keyOf(name: string): string {
  const id = name.slice(name.indexOf("/") + 1);
  const key = id.replace(SPECIAL_IN_KEY, (character) => `_${character.charCodeAt(0)}_`);
  return /^\d*$/.test(key) ? `_${key}` : key;
}

function entriesOf(value: unknown): [key: string, member: unknown][] {
  if (typeof value !== "object" || value === null) return [];
  return Object.entries(value).filter(([, member]) => member != null);
}

/** The entries of a stored list. The database returns one with many gaps as an object. */
export const toArray = (value: unknown) => entriesOf(value).map(([, member]) => member);

const SCHEMAS = {
  pins: pinSchema,
  groups: pinGroupSchema,
  guesses: guessSchema,
  trails: trailSchema,
};

/** Restores nulls and empty lists, which the database doesn't store, where the schemas need them. */
function withEmptyValues(collection: Collection, value: Json): Json {
  // Photo files are not part of the backup.
  if (collection === "pins") return { ...value, photoUri: null };
  if (collection !== "trails") return value;
  const { points, pressureTimeline, elevation } = value;
  return {
    ...value,
    points: toArray(points).map((point) =>
      isRecord(point) ? { accuracy: null, ...point } : point,
    ),
    ...(pressureTimeline !== undefined && { pressureTimeline: toArray(pressureTimeline) }),
    ...(isRecord(elevation) && {
      elevation: { ...elevation, altitudesM: toArray(elevation["altitudesM"]) },
    }),
  };
}

interface ReadBackup {
  backup: Backup;
  /** Keys of the records that an early release has stored by position, by name. */
  positions: BackupBase["positions"];
}

/** Reads the whole document, without records that are invalid. */
export function readBackup(document: unknown): ReadBackup {
  const positions: BackupBase["positions"] = {};

  function read<Item>(collection: Collection): Item[] {
    const records = new Map<string, Item>();
    for (const [key, value] of entriesOf(isRecord(document) ? document[collection] : null)) {
      // Checked here, because the schemas replace an invalid id by a new one each time.
      const id = isRecord(value) && value[collection === "trails" ? "pinId" : "id"];
      if (typeof id !== "string" || id === "" || records.has(id)) continue;
      const record = readRecord(SCHEMAS[collection], withEmptyValues(collection, value as Json));
      if (!record) continue;
      records.set(id, record as Item);
      const name = `${collection}/${id}`;
      if (key !== keyOf(name)) positions[name] = key;
    }
    return [...records.values()];
  }

  const trails = read<Trail>("trails");
  const backup = {
    // Newest first, as in the app's own list.
    pins: read<Pin>("pins").sort((a, b) => b.createdAt - a.createdAt),
    groups: read<PinGroup>("groups"),
    guesses: read<Guess>("guesses"),
    trails: Object.fromEntries(trails.map((trail) => [trail.pinId, trail])),
  };
  return { backup, positions };
}

type Stamps = BackupBase["stamps"];

/** Time of the last write by device; null without a backup. Early releases store only the last one. */
export function readStamps(meta: unknown): Stamps | null {
  if (!isRecord(meta)) return null;
  const { deviceId, updatedAt, devices } = meta;
  const stamps = { [String(deviceId)]: updatedAt, ...(isRecord(devices) ? devices : {}) };
  const usable = Object.entries(stamps).filter(([, stamp]) => typeof stamp === "number");
  return Object.fromEntries(usable) as Stamps;
}
