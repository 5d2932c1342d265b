import { FAVORITES_GROUP_ID } from "@/pins/list/listItems";
import { useAppStore } from "@/store/appStore";

/** Collapses or expands a section, in all pin lists. */
export function toggleCollapsed(groupId: string, collapsed: boolean): void {
  const { setFavoritesCollapsed, setGroupCollapsed } = useAppStore.getState();
  if (groupId === FAVORITES_GROUP_ID) setFavoritesCollapsed(collapsed);
  else setGroupCollapsed(groupId, collapsed);
}
