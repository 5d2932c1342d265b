import { reloadTexts } from "@/platform/reload";
import type { StateFields } from "@/store/fields";
import { changedEntries, type EntryChanges, withEntries } from "./entries";
import { mergeStates } from "./merge";

const NAME = "unsaved";

/** Keeps the changes since `saved` for the time after a reload; false if there is no space for them. */
export function keepUnsaved(saved: StateFields, state: StateFields): boolean {
  const [undo, redo] = [changedEntries(state, saved), changedEntries(saved, state)];
  const text = JSON.stringify([undo, redo]);
  reloadTexts.keep(NAME, text);
  return reloadTexts.find(NAME) === text;
}

/** The fields of the stored state, merged with the changes kept before a reload. */
export function withUnsaved(stored: StateFields): Partial<StateFields> {
  const text = reloadTexts.find(NAME);
  if (!text) return {};
  const [undo, redo] = JSON.parse(text) as [EntryChanges, EntryChanges];
  return mergeStates(withEntries(stored, undo).fields, withEntries(stored, redo).fields, stored);
}

/** To be called once the changes are stored. */
export function forgetUnsaved(): void {
  if (reloadTexts.find(NAME)) reloadTexts.keep(NAME, "");
}
