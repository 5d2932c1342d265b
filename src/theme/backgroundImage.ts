import type { ImageSourcePropType } from "react-native";
import carbonFiber from "@assets/carbon-fiber.png";
import { CARBON_THEME_SEED } from "./seeds";

/** The texture that a theme draws behind every screen, if it has one. */
export function getThemeBackgroundImage(seed: string): ImageSourcePropType | null {
  return seed === CARBON_THEME_SEED ? carbonFiber : null;
}
