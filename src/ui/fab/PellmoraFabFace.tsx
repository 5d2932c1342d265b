/*
 * Draws the button's circle and arrow without any press handling, and lets touches pass through to
 * what lies beneath. Everything derives from the size: 28 gives a radius of 14 and an arrow of
 * 11.2.
 */
import { View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Arrow } from "@/ui/icons/M3Arrow";
import { FAB_ARROW_RATIO, FAB_SIZE } from "./fabLayout";

/** Static face of the floating button. */
export function PellmoraFabFace({ size = FAB_SIZE }: { size?: number }) {
  const colors = useM3Colors();
  return (
    <View
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        backgroundColor: colors.primary,
        alignItems: "center",
        justifyContent: "center",
        pointerEvents: "none",
      }}
    >
      <M3Arrow size={size * FAB_ARROW_RATIO} color={colors.onPrimary} />
    </View>
  );
}
