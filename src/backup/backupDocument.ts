import type { Backup, Collection } from "@/store/backupChanges";
import { isRecord, type Json } from "@/lib/isRecord";
import { readRecord } from "@/store/readField";
import { guessSchema, pinGroupSchema, pinSchema, trailSchema } from "@/store/schemas";
import type { BackupBase, Guess, Pin, PinGroup, Trail } from "@/store/types";

/*
 * The backup document lies under `users/{uid}` and holds the members of `Backup`, and `meta`. Each
 * record has a key of its own: phones that write at the same moment never take the same place.
 * Early releases write whole lists, which the database keeps by position.
 */

// oxlint-disable-next-line no-control-regex
const SPECIAL_IN_KEY = /[_.$#[\]/\u0000-\u001f\u007f]/g;

/** The key of a record, by its name such as "pins/a1b2". Digits alone would be a position. */
export function keyOf(name: string): string {
  const id = name.slice(name.indexOf("/") + 1);
  const key = id.replace(SPECIAL_IN_KEY, (character) => `_${character.charCodeAt(0)}_`);
  return /^\d*$/.test(key) ? `_${key}` : key;
}

function entriesOf(value: unknown): [key: string, member: unknown][] {
  if (typeof value !== "object" || value === null) return [];
  return Object.entries(value).filter(([, member]) => member != null);
}

/** A list comes back as a list or, with many gaps, as an object keyed by position. */
export const toArray = (value: unknown) => entriesOf(value).map(([, member]) => member);

const SCHEMAS = {
  pins: pinSchema,
  groups: pinGroupSchema,
  guesses: guessSchema,
  trails: trailSchema,
};

/** The database drops nulls and empty lists: puts back those that the schemas need. */
function completed(collection: Collection, value: Json): Json {
  // Photo files stay on the phone that took them.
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
  positions: BackupBase["positions"];
}

/** Leaves out what can't be used. */
export function readBackup(document: unknown): ReadBackup {
  const positions: BackupBase["positions"] = {};

  function read<Item>(collection: Collection): Item[] {
    const records = new Map<string, Item>();
    for (const [key, value] of entriesOf(isRecord(document) ? document[collection] : null)) {
      // The schemas make up an id where none can be used: a new one at every reading.
      const id = isRecord(value) && value[collection === "trails" ? "pinId" : "id"];
      if (typeof id !== "string" || id === "" || records.has(id)) continue;
      const record = readRecord(SCHEMAS[collection], completed(collection, value as Json));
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
    pins: read<Pin>("pins").toSorted((a, b) => b.createdAt - a.createdAt),
    groups: read<PinGroup>("groups"),
    guesses: read<Guess>("guesses"),
    trails: Object.fromEntries(trails.map((trail) => [trail.pinId, trail])),
  };
  return { backup, positions };
}

type Stamps = BackupBase["stamps"];

/** When each device wrote last; null without a backup. Early releases name the last writer only. */
export function readStamps(meta: unknown): Stamps | null {
  if (!isRecord(meta)) return null;
  const { deviceId, updatedAt, devices } = meta;
  const stamps = { [String(deviceId)]: updatedAt, ...(isRecord(devices) ? devices : {}) };
  const usable = Object.entries(stamps).filter(([, stamp]) => typeof stamp === "number");
  return Object.fromEntries(usable) as Stamps;
}
