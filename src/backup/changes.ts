import type { BackupRecord } from "./collections";
import { fingerprint } from "./fingerprint";
import type { Entry, Ledger } from "./ledger";

/** What happens to one record in the cloud. */
export interface Change {
  name: string;
  /** Absent for a record that goes. */
  record?: BackupRecord;
  entry: Entry;
}

// oxlint-disable-next-line no-control-regex
const FORBIDDEN_IN_KEY = /[.$#[\]/\u0000-\u001f\u007f]/g;

/**
 * Each record lies under its own id: two phones that write at the same moment never take the same
 * place. An id of digits alone would be a position, where early releases kept other records.
 */
function keyOf(name: string): string {
  const id = name.slice(name.indexOf("/") + 1);
  const key = id.replace(FORBIDDEN_IN_KEY, (character) => `_${character.charCodeAt(0)}_`);
  return /^\d*$/.test(key) ? `_${key}` : key;
}

/** What the cloud lacks of these records, and what it still holds of the removed ones. */
export function changesFor(
  records: ReadonlyMap<string, BackupRecord>,
  removed: ReadonlySet<string>,
  { entries }: Ledger,
): Change[] {
  const changes: Change[] = [];
  for (const name of removed) {
    const entry = entries.get(name);
    if (entry && !records.has(name)) changes.push({ name, entry });
  }
  for (const [name, record] of records) {
    const entry = entries.get(name);
    const print = fingerprint(record);
    if (entry?.print === print) continue;
    changes.push({ name, record, entry: { key: entry?.key ?? keyOf(name), print } });
  }
  return changes;
}

export interface Part {
  changes: Change[];
  /** The members of a merge of the whole document, as JSON. */
  members: string[];
}

/** A megabyte goes through on a slow network too, and what has gone through need not go again. */
const PART_LENGTH = 1_000_000;

/** Cuts the changes into writes, each made up only when its turn comes. */
export function* partsOf(changes: readonly Change[]): Generator<Part> {
  let part: Part = { changes: [], members: [] };
  let length = 0;
  for (const change of changes) {
    const { name, record, entry } = change;
    const path = `${name.slice(0, name.indexOf("/"))}/${entry.key}`;
    const member = `${JSON.stringify(path)}:${JSON.stringify(record ?? null)}`;
    if (length > 0 && length + member.length > PART_LENGTH) {
      yield part;
      part = { changes: [], members: [] };
      length = 0;
    }
    part.changes.push(change);
    part.members.push(member);
    length += member.length;
  }
  if (length > 0) yield part;
}
