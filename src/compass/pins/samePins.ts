import type { Pin } from "@/store/types";

const IGNORED_FIELD = "favorite";

function samePin(a: Pin, b: Pin): boolean {
  if (a === b) return true;
  const fields = (pin: Pin) => Object.entries(pin).filter(([name]) => name !== IGNORED_FIELD);
  const [ofA, ofB] = [fields(a), fields(b)];
  const valuesOfB = new Map(ofB);
  return (
    ofA.length === ofB.length &&
    ofA.every(([name, value]) => valuesOfB.has(name) && Object.is(valuesOfB.get(name), value))
  );
}

/** Compares pins for the dial, which doesn't change when a pin becomes a favourite. */
export function samePinsIgnoringFavorite(a: readonly Pin[], b: readonly Pin[]): boolean {
  return a === b || (a.length === b.length && a.every((pin, index) => samePin(pin, b[index]!)));
}
