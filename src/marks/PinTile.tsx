import { StyleSheet, View } from "react-native";
import type { Pin } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { getIconColors, getIconDef } from "./icons";
import { PinPhoto } from "./PinPhoto";

const RADIUS_PX = 12;
const GLYPH_SHARE = 22 / 48;

interface Props {
  pin: Pick<Pin, "photoUri" | "category">;
  size: number;
  /** Colour of the surface under the tile. */
  ringColor: string;
  /** A landmark of the guessing game, not a pin of the user. */
  isFamous?: boolean;
}

/** A pin as a small square: its photo, else its icon. */
export function PinTile({ pin, size, ringColor, isFamous = false }: Props) {
  const colors = useM3Colors();
  if (pin.photoUri) {
    return (
      <PinPhoto
        photoUri={pin.photoUri}
        category={pin.category}
        colors={colors}
        size={size}
        borderRadius={RADIUS_PX}
        badgeRingColor={ringColor}
        showBadge={false}
      />
    );
  }
  const { bg, fg } = isFamous
    ? { bg: colors.tertiaryContainer, fg: colors.onTertiaryContainer }
    : getIconColors(pin.category, colors);
  return (
    <View aria-hidden style={[styles.tile, { width: size, height: size, backgroundColor: bg }]}>
      <FaIcon name={getIconDef(pin.category).faName} size={size * GLYPH_SHARE} color={fg} solid />
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { borderRadius: RADIUS_PX, alignItems: "center", justifyContent: "center" },
});
