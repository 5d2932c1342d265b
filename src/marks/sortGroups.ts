import type { PinGroup } from "@/store/types";

/** A copy sorted by name in the interface language. */
export function sortGroups(groups: readonly PinGroup[], language: string): PinGroup[] {
  const { compare } = new Intl.Collator(language, { sensitivity: "base" });
  return [...groups].sort((a, b) => compare(a.name, b.name));
}
