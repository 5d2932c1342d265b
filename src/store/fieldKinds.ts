import * as v from "valibot";
import type { TrailPoint } from "@/geo/types";

type Schema<T> = v.GenericSchema<unknown, T>;

/** Not saved: starts with its default in every process. */
interface LiveField<T> {
  kind: "live";
  initial: T;
}

/** Saved and merged as a whole. */
interface ValueField<T> {
  kind: "value";
  initial: T;
  schema: Schema<T>;
}

/** Merged record by record when two windows change the list. */
interface ListField<T> {
  kind: "list";
  initial: T;
  /** Schema of one record. */
  schema: Schema<unknown>;
  /** New records are added at the start. */
  newestFirst: boolean;
}

/** Like a list, with records by key. */
interface MapField<T> {
  kind: "map";
  initial: T;
  schema: Schema<unknown>;
}

/** An append-only list, stored in chunks. */
interface PointsField {
  kind: "points";
  initial: TrailPoint[];
}

export type Field =
  | LiveField<unknown>
  | ValueField<unknown>
  | ListField<unknown>
  | MapField<unknown>
  | PointsField;

export function live<T>(initial: T): LiveField<T> {
  return { kind: "live", initial };
}

export function saved<const S extends v.GenericSchema>(
  schema: S,
  initial: v.InferOutput<S>,
): ValueField<v.InferOutput<S>> {
  return { kind: "value", initial, schema: schema as unknown as Schema<v.InferOutput<S>> };
}

export const flag = (initial = false) => saved(v.boolean(), initial);
export const number = (initial: number) => saved(v.number(), initial);
export const textOrNull = () => saved(v.nullable(v.string()), null);
export const numberOrNull = () => saved(v.nullable(v.number()), null);

/** One of these words; the first is the default. */
export function choice<const W extends readonly [string, ...string[]]>(
  ...words: W
): ValueField<W[number]> {
  return saved(v.picklist(words), words[0]) as ValueField<W[number]>;
}

/** A list of texts, or of records with an id. */
export function list<S extends v.GenericSchema>(
  schema: S,
  { newestFirst = false } = {},
): ListField<v.InferOutput<S>[]> {
  return {
    kind: "list",
    initial: [],
    schema: schema as unknown as Schema<unknown>,
    newestFirst,
  };
}

export function map<S extends v.GenericSchema>(
  schema: S,
): MapField<Record<string, v.InferOutput<S>>> {
  return {
    kind: "map",
    initial: {},
    schema: schema as unknown as Schema<unknown>,
  };
}

export function points(): PointsField {
  return { kind: "points", initial: [] };
}
