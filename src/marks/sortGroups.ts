import type { PinGroup } from "@/store/types";

/** By name as the interface language orders it; the store's own order stays. */
export function sortGroups(groups: readonly PinGroup[], language: string): PinGroup[] {
  const { compare } = new Intl.Collator(language, { sensitivity: "base" });
  return [...groups].sort((a, b) => compare(a.name, b.name));
}
