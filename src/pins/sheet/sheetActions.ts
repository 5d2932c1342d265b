/*
 * Defines the actions of the pin sheets and picks the buttons of a live pin, in their order.
 * PinActionSheet draws these buttons, and the action of the pressed one goes back to
 * PinActionFlow, which runs it.
 */
import type { TextKey } from "@/i18n";
import type { GlyphName } from "@/ui/icons/FaIcon";

/**
 * A new action also needs a case in PinActionFlow's runChosenAction.
 */
export type PinAction = "navigate" | "directions" | "edit" | "maps" | "share";
export type TrashedPinAction = "restore" | "purge";

interface SheetButton<Action> {
  action: Action;
  labelKey: TextKey;
  icon: GlyphName;
}

const NAVIGATE = { action: "navigate", labelKey: "pinSheet.navigate", icon: "arrow-up" } as const;
const DIRECTIONS = {
  action: "directions",
  labelKey: "directions.getDirections",
  icon: "diamond-turn-right",
} as const;
const EDIT = { action: "edit", labelKey: "pinSheet.edit", icon: "pen" } as const;
const MAPS = { action: "maps", labelKey: "home.openInMaps", icon: "map-location-dot" } as const;
const SHARE = { action: "share", labelKey: "home.shareCoordinates", icon: "share-nodes" } as const;

/** Actions of a pin, the main one first. Pins with a trail have no directions and no map app. */
export function pinSheetButtons(
  hasTrail: boolean,
  directionsAvailable: boolean,
): SheetButton<PinAction>[] {
  // The spread makes a copy, so the shared NAVIGATE keeps its own icon for pins without a trail.
  if (hasTrail) return [{ ...NAVIGATE, icon: "route" }, EDIT, SHARE];
  return [NAVIGATE, ...(directionsAvailable ? [DIRECTIONS] : []), EDIT, MAPS, SHARE];
}
