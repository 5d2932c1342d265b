/** Of longer lists so many members are looked at, from end to end: a trail has thousands of points. */
const MOST_MEMBERS = 64;

const float = new Float64Array(1);
const halves = new Uint32Array(float.buffer);

const mix = (hash: number, next: number) => Math.imul(hash ^ next, 0x01000193) ^ (hash >>> 15);

function ofText(text: string, seed: number): number {
  let hash = mix(seed, text.length);
  for (let at = 0; at < text.length; at++) hash = mix(hash, text.charCodeAt(at));
  return hash;
}

function ofList(list: readonly unknown[], seed: number): number {
  const count = Math.min(list.length, MOST_MEMBERS);
  let hash = mix(seed, list.length);
  for (let at = 0; at < count; at++) {
    const index = count === 1 ? 0 : Math.round((at * (list.length - 1)) / (count - 1));
    hash = mix(hash, ofValue(list[index], at + 1));
  }
  return hash;
}

/** 0 for whatever the database drops: nothing, and lists and records that hold nothing. */
function ofValue(value: unknown, seed: number): number {
  if (value === null || value === undefined) return 0;
  if (typeof value === "string") return ofText(value, seed);
  if (typeof value === "boolean") return mix(seed, value ? 3 : 5);
  if (typeof value === "number") {
    float[0] = value;
    return mix(mix(seed, halves[0]!), halves[1]!);
  }
  if (Array.isArray(value)) return value.length === 0 ? 0 : ofList(value, seed);
  let sum = 0;
  for (const [key, member] of Object.entries(value)) {
    const hash = ofValue(member, ofText(key, seed));
    // A sum, because the database returns the members in an order of its own.
    if (hash !== 0) sum = (sum + mix(hash, 7)) | 0;
  }
  return sum;
}

const known = new WeakMap<object, string>();

/** Tells whether two records have the same content, also when one has been through the cloud. */
export function fingerprint(record: object): string {
  let print = known.get(record);
  if (print === undefined) {
    // Two hashes of 32 bits, so that one edit in billions goes unnoticed and not one in millions.
    print = [17, 0x2f0b4c47].map((seed) => (ofValue(record, seed) >>> 0).toString(36)).join("-");
    known.set(record, print);
  }
  return print;
}
