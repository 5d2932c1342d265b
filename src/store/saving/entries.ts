import { isRecord, type Json } from "@/lib/isRecord";
import type { Entry, KeyRange } from "@/platform/storage/types";
import { type FieldName, FIELDS, SAVED_FIELDS, type StateFields } from "@/store/fields";
import { usablePoints } from "@/store/places";
import { readField } from "@/store/readField";
import type { LegacyMembers } from "@/store/sanitize";
import { parsed, parseTrail, parseTrailLater, trailText } from "./storedTrail";

/**
 * The stored form of the state: one JSON text with all saved fields except large or often changing ones.
 * Each trail has an entry of its own; the points of the live recording are stored in chunks.
 */
export const MAIN_KEY = "pellmora-store";
const REVISIONS = `${MAIN_KEY}/revisions/`;
export const TRAILS = `${MAIN_KEY}/trails/`;
export const POINTS = `${MAIN_KEY}/recordingPoints/`;
const STEPS_KEY = `${MAIN_KEY}/recordingSteps`;
const LAST = "\uffff";
export const ALL_ENTRIES: readonly KeyRange[] = [
  [MAIN_KEY, MAIN_KEY],
  [`${MAIN_KEY}/`, `${MAIN_KEY}/${LAST}`],
];

/** Every write to an empty storage adds this key, so that only the first one succeeds. */
export const FIRST_ENTRY: Entry = [`${MAIN_KEY}/first`, ""];

/** Numbers are padded to the same length, so that the keys sort correctly. */
const ordered = (number: number) => String(number).padStart(12, "0");

/**
 * Each write adds an entry with its revision number. If two windows write at once, the second one fails
 * because the key exists. Enough old revisions are kept for the window that is furthest behind.
 */
const REVISIONS_KEPT = 100;
export const revisionEntry = (revision: number): Entry => [REVISIONS + ordered(revision), ""];
export const revisionsFrom = (revision: number): KeyRange => [
  REVISIONS + ordered(revision),
  REVISIONS + LAST,
];
export const oldRevisions = (revision: number): KeyRange => [
  REVISIONS,
  REVISIONS + ordered(Math.max(0, revision - REVISIONS_KEPT)),
];

/** The last revision number; 0 without any. */
export function lastRevision(entries: readonly Entry[]): number {
  const last = entries.findLast(
    ([key]) => key.startsWith(REVISIONS) && /^\d+$/.test(key.slice(REVISIONS.length)),
  );
  return last ? Number(last[0].slice(REVISIONS.length)) : 0;
}

export interface EntryChanges {
  /** Keys to remove before `put` is written. */
  remove: KeyRange[];
  put: Entry[];
}

const APART = ["trails", "recordingPoints", "recordingSteps"];
const TEXT_FIELDS = SAVED_FIELDS.filter((name) => !APART.includes(name));

/** The key of a chunk contains the index of its first point. */
const pieceKey = (start: number) => POINTS + ordered(start);

/** The JSON text under the main key. */
export interface AppStoreSnapshot {
  state: Partial<StateFields>;
}

function snapshotOf(state: StateFields): AppStoreSnapshot {
  return { state: Object.fromEntries(TEXT_FIELDS.map((name) => [name, state[name]])) };
}

/** The changes of the stored entries between two states. */
export function changedEntries(before: StateFields, after: StateFields): EntryChanges {
  const remove: KeyRange[] = [];
  const put: Entry[] = [];
  if (TEXT_FIELDS.some((name) => before[name] !== after[name]))
    put.push([MAIN_KEY, JSON.stringify(snapshotOf(after))]);

  for (const id of Object.keys({ ...before.trails, ...after.trails })) {
    const trail = after.trails[id];
    if (trail === before.trails[id]) continue;
    if (trail) put.push([TRAILS + id, trailText(trail)]);
    else remove.push([TRAILS + id, TRAILS + id]);
  }

  if (after.recordingSteps !== before.recordingSteps) {
    put.push([STEPS_KEY, String(after.recordingSteps)]);
  }
  const points = after.recordingPoints;
  if (points !== before.recordingPoints) {
    let kept = 0;
    while (kept < points.length && points[kept] === before.recordingPoints[kept]) kept++;
    remove.push([pieceKey(kept), POINTS + LAST]);
    if (points.length > 0) put.push([pieceKey(kept), JSON.stringify(points.slice(kept))]);
  }
  return { remove, put };
}

/** Whether records are lost. An unreadable setting doesn't count: it gets its default. */
function hasLost(name: FieldName, found: unknown, read: unknown): boolean {
  if (FIELDS[name].kind === "value") return false;
  return !read || Object.keys(found as object).length !== Object.keys(read).length;
}

/** Copies all valid fields; returns whether all were valid. */
function readState(state: Json, fields: Json, legacy: LegacyMembers): boolean {
  let isWhole = true;
  for (const name of SAVED_FIELDS) {
    if (!(name in state)) continue;
    const read = readField(FIELDS[name], state[name]);
    if (read !== undefined) fields[name] = read;
    if (hasLost(name, state[name], read)) isWhole = false;
  }
  if (!("showHeadingSunMoon" in state)) fields["showHeadingSunMoon"] = fields["showSunMoon"];
  Object.assign(legacy, { badges: state["badges"], compassPinRange: state["compassPinRange"] });
  return isWhole;
}

interface Found {
  fields: StateFields;
  legacy: LegacyMembers;
  /** Entries that were not fully readable. */
  damaged: Entry[];
  /** The text also contained the trails, as in releases up to 1.10. */
  isSingleText: boolean;
}

/**
 * Applies changed entries to a state. With `onUnreadable`, the points of trails are parsed when they are
 * first read; it is called if that fails.
 */
export function withEntries(
  before: StateFields,
  { remove, put }: EntryChanges,
  onUnreadable?: () => void,
): Found {
  const fields = {
    ...before,
    trails: { ...before.trails },
    recordingPoints: [...before.recordingPoints],
  };
  const legacy: LegacyMembers = {};
  let isSingleText = false;
  function cutAt(start: number): void {
    fields.recordingPoints.length = Math.min(fields.recordingPoints.length, start);
  }
  for (const [key] of remove) {
    if (key.startsWith(TRAILS)) delete fields.trails[key.slice(TRAILS.length)];
    if (key.startsWith(POINTS)) cutAt(Number(key.slice(POINTS.length)));
  }

  /** Returns whether the whole entry was readable. */
  function apply([key, text]: Entry): boolean {
    if (key === MAIN_KEY) {
      const root = parsed(text);
      const state = isRecord(root) ? root["state"] : undefined;
      if (!isRecord(state)) return false;
      isSingleText = "trails" in state;
      return readState(state, fields as unknown as Json, legacy);
    }
    if (key.startsWith(TRAILS)) {
      const trail = onUnreadable ? parseTrailLater(text, onUnreadable) : parseTrail(text);
      if (trail) fields.trails[key.slice(TRAILS.length)] = trail;
      return trail !== undefined;
    }
    if (key === STEPS_KEY) {
      fields.recordingSteps = Number(text) || 0;
    }
    if (key.startsWith(POINTS)) {
      const [start, piece] = [Number(key.slice(POINTS.length)), parsed(text)];
      if (!Number.isInteger(start) || !Array.isArray(piece)) return false;
      const usable = usablePoints(piece);
      // A chunk may overlap the end of the previous one, and then replaces that part.
      cutAt(start);
      for (const point of usable) fields.recordingPoints.push(point);
      return usable === piece;
    }
    return true;
  }
  const damaged: Entry[] = [];
  for (const entry of put) {
    if (!apply(entry)) damaged.push(entry);
  }
  return { fields, legacy, damaged, isSingleText };
}
