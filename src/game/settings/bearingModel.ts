import type { BearingModel } from "@/rules/types";
import { useAppStore } from "@/store/appStore";
import type { GlyphName } from "@/ui/icons/FaIcon";

export const BEARING_MODE_ICON = {
  flat: "map",
  globe: "globe",
} as const satisfies Record<BearingModel, GlyphName>;

/** Sets the model for new guesses and marks it as chosen. */
export function chooseBearingModel(model: BearingModel): void {
  const { setGuessBearingModel, setHasChosenBearingModel } = useAppStore.getState();
  setGuessBearingModel(model);
  setHasChosenBearingModel(true);
}
