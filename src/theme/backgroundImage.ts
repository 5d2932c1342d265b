import type { ImageSourcePropType } from "react-native";
import carbonFiber from "@assets/carbon-fiber.png";
import { CARBON_THEME_SEED } from "./seeds";

/** Texture behind all screens; only the carbon theme has one. */
export function getThemeBackgroundImage(seed: string): ImageSourcePropType | null {
  return seed === CARBON_THEME_SEED ? carbonFiber : null;
}
