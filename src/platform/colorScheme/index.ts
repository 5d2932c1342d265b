import { requireOptionalNativeModule } from "expo";
import { Appearance, AppState, type TurboModule, TurboModuleRegistry } from "react-native";
import type { ColorScheme, SystemPalettes } from "./types";

interface SystemAppearance extends TurboModule {
  getColorScheme: () => string | null;
}

// `Appearance` caches the last event and is stale after a missed one. Its native module is not.
const system = TurboModuleRegistry.get<SystemAppearance>("Appearance");

export const getColorScheme: ColorScheme["getColorScheme"] = () => {
  const scheme = system?.getColorScheme();
  return scheme === "light" || scheme === "dark" ? scheme : null;
};

/** Some phones report no change that is made in the background or in the quick settings. */
export const onColorSchemeChange: ColorScheme["onColorSchemeChange"] = (listener) => {
  const subscriptions = [
    Appearance.addChangeListener(listener),
    AppState.addEventListener("change", listener),
    AppState.addEventListener("focus", listener),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
};

/** From modules/phone. */
const colors = requireOptionalNativeModule<{ getPalettes: () => SystemPalettes | null }>(
  "PellmoraSystemColors",
);

export const readSystemPalettes: ColorScheme["readSystemPalettes"] = () =>
  colors?.getPalettes() ?? null;
