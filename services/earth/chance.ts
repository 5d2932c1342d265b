/** A pseudo-random number in [0, 1), always the same for the same seeds. */
export function chance(...seeds: number[]): number {
  let hash = 0x9e3779b9;
  for (const seed of seeds) {
    hash = Math.imul(hash ^ (seed | 0), 0x85ebca6b);
    hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35);
    hash ^= hash >>> 16;
  }
  return (hash >>> 0) / 2 ** 32;
}

/** Returns a function whose calls give a sequence of such numbers, the same for the same seeds. */
export function chances(...seeds: number[]): () => number {
  let index = 0;
  const start = chance(...seeds) * 2 ** 32;
  return () => chance(start, index++);
}

export function pick<Item>(items: readonly Item[], share: number): Item {
  return items[Math.floor(share * items.length)]!;
}
