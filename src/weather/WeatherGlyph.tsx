/*
 * Looks up the icon for a weather condition by day or night and draws it in the given colour, or
 * in the theme's `onSurfaceVariant` if there is none.
 */
import type { WeatherCondition } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { weatherGlyphName } from "./vocabulary";

interface Props {
  size: number;
  condition: WeatherCondition;
  isDaylight: boolean;
  color?: string;
}

export function WeatherGlyph({ size, condition, isDaylight, color }: Props) {
  const colors = useM3Colors();
  return (
    <FaIcon
      name={weatherGlyphName(condition, isDaylight)}
      size={size}
      color={color ?? colors.onSurfaceVariant}
      solid
    />
  );
}
