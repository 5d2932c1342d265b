/*
 * Creates, edits and deletes pin groups. A pin refers to its group by groupId, so deleting a group
 * also clears that reference in the saved and the trashed pins. Edits share one helper that
 * replaces the group with a patched copy.
 */
import { generateId, keepWhere, replaceById } from "@/store/records";
import type { Pin, PinGroup } from "@/store/types";
import type { SetState } from "./types";

export interface GroupActions {
  /** Returns the new group's id. */
  addGroup: (name: string, color: string) => string;
  renameGroup: (id: string, name: string) => void;
  setGroupColor: (id: string, color: string) => void;
  setGroupCollapsed: (id: string, collapsed: boolean) => void;
  /** The group's pins stay, ungrouped, also those in the trash. */
  deleteGroup: (id: string) => void;
}

/**
 * The name is trimmed but not checked: a blank one gives a group with an empty name.
 */
export function newGroup(name: string, color: string): PinGroup {
  return { id: generateId(), name: name.trim(), color, createdAt: Date.now(), collapsed: false };
}

function ungrouped<P extends Pin>(pins: P[], groupId: string): P[] {
  // The same array is returned when no pin is in the group, so a comparison by reference sees no
  // change.
  if (!pins.some((pin) => pin.groupId === groupId)) return pins;
  return pins.map((pin) => (pin.groupId === groupId ? { ...pin, groupId: null } : pin));
}

export function groupActions(set: SetState): GroupActions {
  const change = (id: string, patch: Partial<PinGroup>) =>
    set(({ groups }) => ({
      groups: replaceById(groups, id, (group) => ({ ...group, ...patch })),
    }));

  return {
    addGroup(name, color) {
      const group = newGroup(name, color);
      set(({ groups }) => ({ groups: [...groups, group] }));
      return group.id;
    },
    renameGroup: (id, name) => change(id, { name: name.trim() }),
    setGroupColor: (id, color) => change(id, { color }),
    setGroupCollapsed: (id, collapsed) => change(id, { collapsed }),
    // One update covers the group and the places that name its id, so no state in between has pins
    // pointing to a missing group.
    deleteGroup: (id) =>
      set((state) => ({
        groups: keepWhere(state.groups, (group) => group.id !== id),
        pins: ungrouped(state.pins, id),
        trashedPins: ungrouped(state.trashedPins, id),
        hiddenCompassGroupIds: keepWhere(state.hiddenCompassGroupIds, (key) => key !== id),
      })),
  };
}
