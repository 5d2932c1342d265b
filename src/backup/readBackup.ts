import type * as v from "valibot";
import { isRecord, type Json, readRecord } from "@/store/readField";
import { guessSchema, pinGroupSchema, pinSchema, trailSchema } from "@/store/schemas";
import type { Guess, Pin, PinGroup, Trail } from "@/store/types";
import { type Backup, type Collection, nameOf } from "./collections";

/** When each device last wrote the backup, by the database's clock. */
export type Stamps = Readonly<Record<string, number>>;

export interface ReadBackup {
  backup: Backup;
  /** Under which key of its collection a record lies in the cloud, by the record's name. */
  keys: ReadonlyMap<string, string>;
}

/**
 * The database knows no lists: it keeps them by position, drops what is null or empty, and gives them
 * back as a list or, with many gaps, as an object.
 */
function entriesOf(value: unknown): [key: string, value: unknown][] {
  if (typeof value !== "object" || value === null) return [];
  // Keys that are positions come in their order, before all others.
  return Object.entries(value).filter(([, member]) => member !== null && member !== undefined);
}

const listOf = (value: unknown) => entriesOf(value).map(([, member]) => member);

const asFound = (value: Json) => value;

/** The database drops nulls and empty lists: puts back those that the schema needs. */
function completedTrail(value: Json): Json {
  const { points, pressureTimeline, elevation } = value;
  return {
    ...value,
    points: listOf(points).map((point) => (isRecord(point) ? { accuracy: null, ...point } : point)),
    ...(pressureTimeline !== undefined && { pressureTimeline: listOf(pressureTimeline) }),
    ...(isRecord(elevation) && {
      elevation: { ...elevation, altitudesM: listOf(elevation["altitudesM"]) },
    }),
  };
}

const FORMS = {
  // The files of photos stay on the phone that took them.
  pins: [pinSchema, (value: Json) => ({ ...value, photoUri: null })],
  groups: [pinGroupSchema, asFound],
  guesses: [guessSchema, asFound],
  trails: [trailSchema, completedTrail],
} as const satisfies Record<
  Collection,
  readonly [schema: v.GenericSchema, complete: (value: Json) => Json]
>;

/** Takes the cloud's document apart; a record that can't be used costs no other. */
export function readBackup(document: unknown): ReadBackup {
  const keys = new Map<string, string>();

  function read<Record>(collection: Collection): Record[] {
    const [schema, complete] = FORMS[collection];
    const idMember = collection === "trails" ? "pinId" : "id";
    const records: Record[] = [];
    for (const [key, value] of entriesOf(isRecord(document) ? document[collection] : null)) {
      // The schemas make up an id where none can be used: a new one at every reading.
      const id = isRecord(value) && value[idMember];
      if (typeof id !== "string" || id === "") continue;
      const record = readRecord(schema, complete(value as Json));
      const name = nameOf(collection, id);
      if (!record || keys.has(name)) continue;
      keys.set(name, key);
      records.push(record as Record);
    }
    return records;
  }

  const trails = read<Trail>("trails");
  return {
    backup: {
      // The newest comes first, as in the app's own list; keys give the order of making.
      pins: read<Pin>("pins").toSorted((a, b) => b.createdAt - a.createdAt),
      groups: read<PinGroup>("groups"),
      guesses: read<Guess>("guesses"),
      trails: Object.fromEntries(trails.map((trail) => [trail.pinId, trail])),
    },
    keys,
  };
}

/**
 * Early releases name only the last writer. The times of all of them show a write of another device
 * also when this one has written over its name in the same moment.
 */
export function readStamps(meta: unknown): Stamps | null {
  if (!isRecord(meta)) return null;
  const { deviceId, updatedAt, devices } = meta;
  const stamps = isRecord(devices) ? devices : {};
  return { ...stamps, [String(deviceId)]: updatedAt } as Stamps;
}
