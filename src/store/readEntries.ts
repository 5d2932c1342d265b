import type { Entry } from "@/platform/storage/types";
import { readChanges, withChanges } from "./changes";
import { heardEntry, MAIN_KEY, markOf } from "./entries";
import { defaultFields, FIELDS, SAVED_FIELDS, type StateFields } from "./fields";
import { type Field, isApart } from "./fieldKinds";
import { isRecord, type Json, readField } from "./readField";

/** Members of early releases that the repairs after loading still read. */
export interface LegacyMembers {
  badges?: unknown;
  compassPinRange?: unknown;
}

export interface StoredState {
  fields: StateFields;
  /** Of the last change that it contains; all windows count together. */
  number: number;
  /** The same of the text alone; 0 where its own note has gone. */
  textNumber: number;
  /** Part of it lies in notes. */
  isNoted: boolean;
  /** Trails and recording lie in the text itself, as up to release 1.10. */
  isOneText: boolean;
  /** The last change of each process that is contained, by the name of the process. */
  heard: Map<string, number>;
  legacy: LegacyMembers;
  /** A text of which a part could not be used: it is kept aside before it is written over. */
  damaged: string | null;
}

function parsed(text: string | undefined): unknown {
  try {
    return text === undefined ? undefined : JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** The name after the field's, and what is stored there. */
type Piece = [name: string, value: unknown];

function joined(field: Field, pieces: Piece[]): object {
  if (field.kind === "map") return Object.fromEntries(pieces);
  const points: unknown[] = [];
  for (const [start, piece] of pieces) {
    if (!/^\d+$/.test(start)) continue;
    // A piece may begin before the end of the one before it, whose end it then replaces.
    points.length = Math.min(points.length, Number(start));
    if (Array.isArray(piece)) points.push(...piece);
  }
  return points;
}

/** Whether records are missing in what could be read. A mere setting has its default instead. */
function isShort(field: Field, found: unknown, read: unknown): boolean {
  if (field.kind === "value") return false;
  return (
    read === undefined || Object.keys(found as object).length !== Object.keys(read as object).length
  );
}

/** The last change of each page that is contained. */
export function readHeard(entries: readonly Entry[]): Map<string, number> {
  const prefix = heardEntry("", 0)[0];
  const own = entries.filter(([name]) => name.startsWith(prefix));
  return new Map(own.map(([name, count]) => [name.slice(prefix.length), Number(count)]));
}

/** The entries beside the text, by the name after its own. */
function grouped(entries: readonly Entry[]): Map<string, Piece[]> {
  const groups = new Map<string, Piece[]>();
  for (const [key, text] of entries) {
    const [, group, name] = /^[^/]*\/([^/]*)\/(.*)$/s.exec(key) ?? [];
    if (group === undefined || name === undefined) continue;
    const pieces = groups.get(group) ?? [];
    pieces.push([name, parsed(text)]);
    groups.set(group, pieces);
  }
  return groups;
}

/** Where both are, an early release has written the text since, and had not seen what lies apart. */
function withApart(inText: unknown, apart: object | undefined): unknown {
  return isRecord(inText) && isRecord(apart) ? { ...apart, ...inText } : inText;
}

interface ReadFields {
  fields: StateFields;
  isOneText: boolean;
  losesRecords: boolean;
}

function readFields(state: Json, groups: ReadonlyMap<string, Piece[]>): ReadFields {
  const fields: Json = { ...defaultFields() };
  let isOneText = false;
  let hasLost = false;
  for (const name of SAVED_FIELDS) {
    const field: Field = FIELDS[name];
    const isInText = name in state;
    const pieces = groups.get(name);
    const apart = pieces && joined(field, pieces);
    const found = isInText ? withApart(state[name], apart) : apart;
    if (found === undefined) continue;
    const read = readField(field, found);
    if (read !== undefined) fields[name] = read;
    if (isInText && isApart(field)) isOneText = true;
    if (isInText && isShort(field, found, read)) hasLost = true;
  }
  if (!("showHeadingSunMoon" in state)) fields["showHeadingSunMoon"] = fields["showSunMoon"];
  return { fields: fields as unknown as StateFields, isOneText, losesRecords: hasLost };
}

/** Takes apart what the storage holds; null when that is nothing. */
export function readEntries(entries: readonly Entry[]): StoredState | null {
  if (entries.length === 0) return null;
  const main = entries.find(([key]) => key === MAIN_KEY)?.[1];
  const root = parsed(main);
  const state = isRecord(root) && isRecord(root["state"]) ? root["state"] : null;
  const groups = grouped(entries);
  const { fields, isOneText, losesRecords } = readFields(state ?? {}, groups);

  const contained = (isRecord(root) && Number(root["contains"])) || 0;
  const notes = (groups.get("notes") ?? []).filter(([number]) => Number(number) > contained);
  let current = fields;
  for (const [, note] of notes) {
    current = { ...current, ...withChanges(current, readChanges(note)) };
  }
  return {
    fields: current,
    number: Number(notes.at(-1)?.[0] ?? contained),
    textNumber: entries.some(([key]) => key === markOf(contained)) ? contained : 0,
    isNoted: notes.length > 0,
    isOneText,
    heard: readHeard(entries),
    legacy: { badges: state?.["badges"], compassPinRange: state?.["compassPinRange"] },
    damaged: main !== undefined && (state === null || losesRecords) ? main : null,
  };
}
