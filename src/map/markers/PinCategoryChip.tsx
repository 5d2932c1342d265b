/*
 * Draws a category's icon in the theme's colours on a circle whose dimensions follow from
 * `PIN_CHIP_SIZE`, apart from the fixed border.
 */
import { StyleSheet, View } from "react-native";
import { getIconDef } from "@/marks/icons";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { PIN_CHIP_SIZE } from "./pinMetrics";
import { useBackdropColor } from "./useBackdropColor";

/**
 * Half the chip, rounded so that an odd chip size still gives a whole number.
 */
const GLYPH_SIZE = Math.round(PIN_CHIP_SIZE * 0.5);

/** Round chip with the icon of a pin category. */
export function PinCategoryChip({ category }: { category: string }) {
  const colors = useM3Colors();
  const backdrop = useBackdropColor();
  return (
    <View
      aria-hidden
      style={[styles.chip, { backgroundColor: colors.primary, borderColor: backdrop }]}
    >
      <FaIcon name={getIconDef(category).faName} size={GLYPH_SIZE} color={colors.onPrimary} solid />
    </View>
  );
}

/**
 * A radius of half the width makes the square a circle.
 */
const styles = StyleSheet.create({
  chip: {
    width: PIN_CHIP_SIZE,
    height: PIN_CHIP_SIZE,
    borderRadius: PIN_CHIP_SIZE / 2,
    borderWidth: 2,
    alignItems: "center",
    justifyContent: "center",
  },
});
