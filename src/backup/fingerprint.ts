/** One number for the content of each member of a record. */
export type Prints = Readonly<Record<string, number>>;

/** Paths of files mean something on their own phone only; reading a backup leaves them out too. */
const OWN_TO_PHONE = "photoUri";
/** So many members of a list at once: a long walk has tens of thousands of points. */
const PIECE_LENGTH = 500;

const float = new Float64Array(1);
const halves = new Uint32Array(float.buffer);

/** MurmurHash3 (32 bits), here and in `finished`: one edit in four billions goes unnoticed. */
function mix(hash: number, next: number): number {
  let part = Math.imul(next, 0xcc9e2d51);
  part = Math.imul((part << 15) | (part >>> 17), 0x1b873593);
  const mixed = hash ^ part;
  return (Math.imul((mixed << 13) | (mixed >>> 19), 5) + 0xe6546b64) | 0;
}

/** Never 0, which stands for nothing. */
function finished(hash: number): number {
  let end = Math.imul(hash ^ (hash >>> 16), 0x85ebca6b);
  end = Math.imul(end ^ (end >>> 13), 0xc2b2ae35);
  return (end ^ (end >>> 16)) >>> 0 || 1;
}

function ofText(text: string): number {
  let hash = text.length;
  for (let at = 0; at < text.length; at++) hash = mix(hash, text.charCodeAt(at));
  return finished(hash);
}

const ofNames = new Map<string, number>();
function ofName(name: string): number {
  let hash = ofNames.get(name);
  if (hash === undefined) ofNames.set(name, (hash = ofText(name)));
  return hash;
}

function ofNumber(value: number): number {
  // JSON has no -0.
  float[0] = value + 0;
  return finished(mix(mix(1, halves[0]!), halves[1]!));
}

/** 0 for whatever the database drops: nothing, and lists and records that hold nothing. */
function ofValue(value: unknown): number {
  if (typeof value === "number") return Number.isFinite(value) ? ofNumber(value) : 0;
  if (typeof value === "string") return ofText(value);
  if (typeof value === "boolean") return value ? 3 : 5;
  if (typeof value !== "object" || value === null) return 0;
  if (Array.isArray(value)) return value.length === 0 ? 0 : finished(value.reduce(withMember, 0));
  let sum = 0;
  for (const name in value) {
    const hash = ofValue((value as Record<string, unknown>)[name]);
    // A sum, because the database returns the members in an order of its own.
    if (hash !== 0) sum = (sum + finished(mix(ofName(name), hash))) | 0;
  }
  return sum === 0 ? 0 : finished(sum);
}

const withMember = (hash: number, member: unknown) => mix(hash, ofValue(member));

const known = new WeakMap<object, Prints>();

/** Pauses between the pieces of a long list. */
function* look(record: object): Generator<number, Prints> {
  const prints: Record<string, number> = {};
  for (const [name, member] of Object.entries(record)) {
    if (name === OWN_TO_PHONE) continue;
    let hash = 0;
    if (Array.isArray(member) && member.length > PIECE_LENGTH) {
      for (let at = 0; at < member.length; at += PIECE_LENGTH) {
        hash = member.slice(at, at + PIECE_LENGTH).reduce(withMember, hash);
        yield at / member.length;
      }
      hash = finished(hash);
    } else {
      hash = ofValue(member);
    }
    if (hash !== 0) prints[name] = hash;
  }
  known.set(record, prints);
  return prints;
}

/** Tells what has changed in a record, also when one of the two has been through the cloud. */
export function fingerprint(record: object): Prints {
  const prints = known.get(record);
  if (prints) return prints;
  const work = look(record);
  for (;;) {
    const step = work.next();
    if (step.done) return step.value;
  }
}

/** Takes the fingerprints of many records beforehand, in steps that don't hold up the app. */
export function* lookThrough(records: readonly object[]): Generator<number, void> {
  for (const [at, record] of records.entries()) {
    if (known.has(record)) continue;
    yield* look(record);
    yield at / records.length;
  }
}

/** The members in which two records differ. */
export function differences(one: Prints, other: Prints): string[] {
  return Object.keys({ ...one, ...other }).filter((name) => one[name] !== other[name]);
}
