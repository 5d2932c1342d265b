import * as v from "valibot";
import { isRecord, type Json } from "@/lib/isRecord";
import type { Field } from "./fieldKinds";
import { usablePoints } from "./places";

/** Parses a record by its schema. Invalid members are dropped, so that the record isn't lost. */
export function readRecord(schema: v.GenericSchema, value: unknown): unknown {
  const first = v.safeParse(schema, value);
  if (first.success) return first.output;
  if (!isRecord(value)) return undefined;
  const wrong = new Set(first.issues.map((issue) => issue.path?.[0]?.key));
  const rest = Object.entries(value).filter(([name]) => !wrong.has(name));
  const second = v.safeParse(schema, Object.fromEntries(rest));
  return second.success ? second.output : undefined;
}

/** The key of a list item: its id, or the text itself. */
export function keyOf(record: unknown): string {
  return typeof record === "string" ? record : (record as { id: string }).id;
}

function readList(schema: v.GenericSchema, stored: unknown[]): unknown[] {
  const records = new Map<string, unknown>();
  for (const value of stored) {
    const record = readRecord(schema, value);
    if (record === undefined) continue;
    const key = keyOf(record);
    if (!records.has(key)) records.set(key, record);
  }
  return [...records.values()];
}

function readMap(schema: v.GenericSchema, stored: Json): Json {
  const entries = Object.entries(stored).map(([key, value]) => [key, readRecord(schema, value)]);
  return Object.fromEntries(entries.filter(([, record]) => record !== undefined));
}

/** The valid part of a stored field; undefined if there is none, and the default applies. */
export function readField(field: Field, stored: unknown): unknown {
  if (field.kind === "value") return readRecord(field.schema, stored);
  if (field.kind === "map") return isRecord(stored) ? readMap(field.schema, stored) : undefined;
  if (!Array.isArray(stored)) return undefined;
  if (field.kind === "list") return readList(field.schema, stored);
  return field.kind === "points" ? usablePoints(stored) : undefined;
}
