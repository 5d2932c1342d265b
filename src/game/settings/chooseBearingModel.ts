import type { BearingModel } from "@/rules/types";
import { useAppStore } from "@/store/appStore";

/** From now on guesses are scored so, and nobody is asked for it again. */
export function chooseBearingModel(model: BearingModel): void {
  const { setGuessBearingModel, setHasChosenBearingModel } = useAppStore.getState();
  setGuessBearingModel(model);
  setHasChosenBearingModel(true);
}
