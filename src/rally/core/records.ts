import * as v from "valibot";

/* What a rally is in the database, below `rallies/{id}`. Others write these records: any part may be wrong. */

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
export type RallyMeta = v.InferOutput<typeof metaSchema>;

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
export type RallyPositions = Readonly<Record<string, RallyPosition>>;

/** All that screens follow of a rally. */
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
 * When a shared position was taken; without that, when it was written. None was taken later than that: a
 * phone whose clock runs ahead would seem to be there long after it has fallen silent.
 */
export function positionTime(position: RallyPosition | undefined): number | null {
  const { fixedAt, updatedAt } = position ?? {};
  if (fixedAt === undefined || updatedAt === undefined) return fixedAt ?? updatedAt ?? null;
  return Math.min(fixedAt, updatedAt);
}
