import { isRecord, type Json } from "@/lib/isRecord";
import { type Backup, type Collection, pathOf } from "@/store/backupQueue";
import { readRecord } from "@/store/readField";
import { guessSchema, pinGroupSchema, pinSchema, trailSchema } from "@/store/schemas";
import type { Guess, Pin, PinGroup, Trail } from "@/store/types";

/*
 * The backup document at `users/{uid}` has the fields of `Backup` and `meta`. Each record is stored under
 * a key of its own, so that several phones can write at the same time. Earlier versions wrote whole lists,
 * which the database stores by position.
 */

function entriesOf(value: unknown): [key: string, member: unknown][] {
  if (typeof value !== "object" || value === null) return [];
  return Object.entries(value).filter(([, member]) => member != null);
}

/** The entries of a stored list. The database returns one with many gaps as an object. */
const toArray = (value: unknown) => entriesOf(value).map(([, member]) => member);

/**
 * The update that moves the records of a stored list from their positions to keys of their own. If a phone
 * has written one under its own key since, that one is newer and stays.
 */
export function movesFromList(collection: Collection, list: unknown): Json {
  const moves: Json = {};
  for (const [key, record] of entriesOf(list)) {
    const id = isRecord(record) && record["id"];
    // JavaScript lists numeric keys first, so the list's own records are already in `moves`.
    if (!/^\d+$/.test(key)) delete moves[`${collection}/${key}`];
    else if (typeof id === "string") {
      moves[`${collection}/${key}`] = null;
      moves[pathOf(collection, id)] = record;
    }
  }
  return moves;
}

/** The collections that earlier versions wrote as lists. */
export const LISTED = ["pins", "groups", "guesses"] as const;

/** Whether the document still has records in lists. */
export const hasLists = (document: unknown): boolean =>
  isRecord(document) &&
  LISTED.some((name) => Object.keys(movesFromList(name, document[name])).length > 0);

const SCHEMAS = {
  pins: pinSchema,
  groups: pinGroupSchema,
  guesses: guessSchema,
  trails: trailSchema,
};

/** Restores nulls and empty lists, which the database doesn't store, where the schemas need them. */
function withEmptyValues(collection: Collection, value: Json): Json {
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

/** Reads the whole document, without records that are invalid or have one of the paths in `deleted`. */
export function readBackup(document: unknown, deleted: ReadonlySet<string> = new Set()): Backup {
  function read<Item>(collection: Collection): Item[] {
    const records = new Map<string, Item>();
    for (const value of toArray(isRecord(document) ? document[collection] : null)) {
      // Checked here, because the schemas replace an invalid id by a new one each time.
      const id = isRecord(value) && value[collection === "trails" ? "pinId" : "id"];
      if (typeof id !== "string" || id === "" || deleted.has(pathOf(collection, id))) continue;
      const record = readRecord(SCHEMAS[collection], withEmptyValues(collection, value as Json));
      // Records under their own keys come after those by position, and are newer.
      if (record) records.set(id, record as Item);
    }
    return [...records.values()];
  }
  const trails = read<Trail>("trails");
  return {
    // Newest first, as in the app's own list.
    pins: read<Pin>("pins").sort((a, b) => b.createdAt - a.createdAt),
    groups: read<PinGroup>("groups"),
    guesses: read<Guess>("guesses"),
    trails: Object.fromEntries(trails.map((trail) => [trail.pinId, trail])),
  };
}
