import * as v from "valibot";

/* The records of a rally below `rallies/{id}`. Other phones write them, so any part may be wrong. */

const text = v.pipe(v.string(), v.nonEmpty());
const time = v.pipe(v.number(), v.finite());
const maybe = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.fallback(v.optional(schema), undefined);

const metaSchema = v.object({
  owner: text,
  name: v.string(),
  createdAt: v.fallback(time, 0),
  expiresAt: time,
});
type RallyMeta = v.InferOutput<typeof metaSchema>;

const memberSchema = v.object({
  name: v.fallback(v.string(), ""),
  photo: maybe(text),
  icon: v.fallback(text, "user"),
  joinedAt: v.fallback(time, 0),
  batteryOptimized: maybe(v.literal(true)),
  appVersion: maybe(text),
  platform: maybe(text),
  osVersion: maybe(text),
});
export type RallyMember = v.InferOutput<typeof memberSchema>;

const positionSchema = v.object({
  lat: v.pipe(v.number(), v.minValue(-90), v.maxValue(90)),
  lng: v.pipe(v.number(), v.minValue(-180), v.maxValue(180)),
  accuracy: v.fallback(v.nullable(v.pipe(v.number(), v.minValue(0))), null),
  updatedAt: maybe(time),
  fixedAt: maybe(time),
  boostedUntil: maybe(time),
  battery: maybe(v.pipe(v.number(), v.minValue(0), v.maxValue(100))),
  charging: maybe(v.boolean()),
});
export type RallyPosition = v.InferOutput<typeof positionSchema>;

export type RallyMembers = Readonly<Record<string, RallyMember>>;
type RallyPositions = Readonly<Record<string, RallyPosition>>;

export interface RallySnapshot {
  meta: RallyMeta | null;
  members: RallyMembers;
  positions: RallyPositions;
}

function readAll<Schema extends v.GenericSchema>(schema: Schema, value: unknown) {
  const all: Record<string, v.InferOutput<Schema>> = {};
  if (typeof value !== "object" || value === null) return all;
  for (const [key, entry] of Object.entries(value)) {
    const { success, output } = v.safeParse(schema, entry);
    if (success) all[key] = output;
  }
  return all;
}

export function readMeta(value: unknown): RallyMeta | null {
  const { success, output } = v.safeParse(metaSchema, value);
  return success ? output : null;
}

export const readMembers = (value: unknown): RallyMembers => readAll(memberSchema, value);

export function readRally(value: unknown): RallySnapshot {
  const { meta, members, positions } = (value ?? {}) as Record<string, unknown>;
  return {
    meta: readMeta(meta),
    members: readMembers(members),
    positions: readAll(positionSchema, positions),
  };
}

/**
 * The time of a position's fix, else of its writing. The earlier of both: with a fast clock a phone's
 * position would look fresh long after the last one came.
 */
export function positionTime(position: RallyPosition | undefined): number | null {
  const { fixedAt, updatedAt } = position ?? {};
  if (fixedAt === undefined || updatedAt === undefined) return fixedAt ?? updatedAt ?? null;
  return Math.min(fixedAt, updatedAt);
}

/** The first iOS version that applies focus requests while its app is in the background. */
const ANSWERS_LIVE_SINCE = [1, 10, 1];

/** Whether the member's phone applies a focus request as soon as it is written, without a wake push. */
export function answersFocusLive(member: RallyMember | null | undefined): boolean {
  if (member?.platform !== "ios" || !member.appVersion) return false;
  const parts = member.appVersion.split(".").map((part) => Number.parseInt(part, 10) || 0);
  const place = ANSWERS_LIVE_SINCE.findIndex((since, index) => (parts[index] ?? 0) !== since);
  return place < 0 || (parts[place] ?? 0) > ANSWERS_LIVE_SINCE[place]!;
}

/** The app asks for ten minutes at a time: later ends are wrong. */
const MOST_FOCUS_MS = 3_600_000;

/** The members who ask for faster updates. */
export interface ParsedFocus {
  /** The end of the last request; 0 without any. */
  latest: number;
  requesters: string[];
}

/** Reads the requests that others have written for one member; ended ones don't count. */
export function parseFocus(record: unknown, now = Date.now()): ParsedFocus {
  const live = Object.entries(record ?? {}).filter(
    (entry): entry is [string, number] =>
      typeof entry[1] === "number" && entry[1] > now && entry[1] <= now + MOST_FOCUS_MS,
  );
  return {
    latest: Math.max(0, ...live.map(([, until]) => until)),
    requesters: live.map(([uid]) => uid),
  };
}
