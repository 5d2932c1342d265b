/*
 * Draws a filled circle in a group's colour, resolved against the current theme.
 */
import { View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { resolveGroupColor } from "./groupColors";

interface Props {
  color: string;
  size: number;
  ring?: boolean;
}

export function GroupColorDot({ color, size, ring = false }: Props) {
  const colors = useM3Colors();
  // The ring lies inside `size`: a 20-pixel dot shows 14 pixels of its fill.
  return (
    <View
      aria-hidden
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        backgroundColor: resolveGroupColor(color, colors),
        borderWidth: ring ? 3 : 0,
        borderColor: colors.onSurface,
      }}
    />
  );
}
