import type { TextKey } from "@/i18n";
import type { GlyphName } from "@/ui/icons/FaIcon";

export type PinAction = "navigate" | "edit" | "maps" | "share";
export type TrashedPinAction = "restore" | "purge";

interface SheetButton<Action> {
  action: Action;
  labelKey: TextKey;
  icon: GlyphName;
}

const NAVIGATE = { action: "navigate", labelKey: "pinSheet.navigate", icon: "arrow-up" } as const;
const EDIT = { action: "edit", labelKey: "pinSheet.edit", icon: "pen" } as const;
const MAPS = { action: "maps", labelKey: "home.openInMaps", icon: "map-location-dot" } as const;
const SHARE = { action: "share", labelKey: "home.shareCoordinates", icon: "share-nodes" } as const;

/** The first one is the main one. A map app can't show a trail. */
export function pinSheetButtons(hasTrail: boolean): SheetButton<PinAction>[] {
  return hasTrail ? [{ ...NAVIGATE, icon: "route" }, EDIT, SHARE] : [NAVIGATE, EDIT, MAPS, SHARE];
}
