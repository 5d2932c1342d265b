import { useAppStore } from "@/store/appStore";

export interface NewGroup {
  name: string;
  /** A group colour id. */
  color: string;
}

/** The group fields of a pin's form. */
export interface GroupChoice {
  groupId: string | null;
  /** The group being typed; null while its fields are closed. */
  newGroup: NewGroup | null;
}

/** Creates the typed group and chooses it for the pin. Without a name the form stays as it is. */
export function createNewGroup<Form extends GroupChoice>(form: Form): Form {
  const { newGroup } = form;
  if (!newGroup?.name.trim()) return form;
  const groupId = useAppStore.getState().addGroup(newGroup.name, newGroup.color);
  return { ...form, groupId, newGroup: null };
}
