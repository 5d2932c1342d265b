import * as v from "valibot";
import { isTime } from "@/store/places";

/* The records of a rally below `rallies/{id}`. Other phones write them, so any part may be wrong. */

const text = v.pipe(v.string(), v.nonEmpty());
const time = v.custom<number>(isTime);
const optional = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.fallback(v.optional(schema), undefined);

/**
 * Pictures of Google accounts. Any other server would learn who opens the app, when and from where.
 * Quotes and brackets are not allowed, since browsers put the address into CSS.
 */
const photo = v.pipe(v.string(), v.regex(/^https:\/\/lh\d\.googleusercontent\.com\/[\w./=-]+$/));

const metaSchema = v.object({
  owner: text,
  name: v.string(),
  createdAt: v.fallback(time, 0),
  expiresAt: time,
});
export type RallyMeta = v.InferOutput<typeof metaSchema>;

const memberSchema = v.object({
  name: v.fallback(v.string(), ""),
  photo: optional(photo),
  icon: v.fallback(text, "user"),
  joinedAt: v.fallback(time, 0),
  batteryOptimized: optional(v.literal(true)),
  appVersion: optional(text),
  platform: optional(text),
  osVersion: optional(text),
});
export type RallyMember = v.InferOutput<typeof memberSchema>;

const positionSchema = v.object({
  lat: v.pipe(v.number(), v.minValue(-90), v.maxValue(90)),
  lng: v.pipe(v.number(), v.minValue(-180), v.maxValue(180)),
  accuracy: v.fallback(v.nullable(v.pipe(v.number(), v.minValue(0))), null),
  updatedAt: optional(time),
  fixedAt: optional(time),
  boostedUntil: optional(time),
  battery: optional(v.pipe(v.number(), v.minValue(0), v.maxValue(100))),
  charging: optional(v.boolean()),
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
 * Time of the fix, else of its writing. The earlier of the two, since the fix has the time of the phone,
 * whose clock may be fast.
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

/** Requests for faster updates from one member: their expiry in ms since the epoch, by requester. */
export type RallyFocus = Readonly<Record<string, number>>;

/** Later expiries are ignored as wrong: the app asks for ten minutes at a time. */
const MAX_FOCUS_MS = 3_600_000;

export interface ParsedFocus {
  /** The latest expiry; 0 without a request. */
  latest: number;
  /** Members whose request has not expired. */
  requesters: string[];
}

export function parseFocus(focus: RallyFocus | null | undefined): ParsedFocus {
  const now = Date.now();
  // Other phones write the map, so a value may be anything.
  const requests = Object.entries(focus ?? {}).filter(
    ([, expiry]) => typeof expiry === "number" && expiry <= now + MAX_FOCUS_MS,
  );
  return {
    latest: Math.max(0, ...requests.map(([, expiry]) => expiry)),
    requesters: requests.filter(([, expiry]) => expiry > now).map(([uid]) => uid),
  };
}
