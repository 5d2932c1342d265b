import type { TrashedPin } from "@/store/types";

/** The next to go comes first; pins of early releases carry no time, stay for ever and come last. */
export function byRemainingTime(pins: readonly TrashedPin[]): TrashedPin[] {
  return [...pins].sort((a, b) => (a.deletedAt ?? Infinity) - (b.deletedAt ?? Infinity) || 0);
}
