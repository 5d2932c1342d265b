import { FAVORITES_GROUP_ID } from "@/pins/list/listItems";
import { useAppStore } from "@/store/appStore";

/** Folds a section of the pin list, or opens it; all lists of pins remember it together. */
export function toggleCollapsed(groupId: string, collapsed: boolean): void {
  const { setFavoritesCollapsed, setGroupCollapsed } = useAppStore.getState();
  if (groupId === FAVORITES_GROUP_ID) setFavoritesCollapsed(collapsed);
  else setGroupCollapsed(groupId, collapsed);
}
