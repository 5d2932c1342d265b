/*
 * Shows a caret and a height difference or a number of levels between the user and a pin. The
 * exported feed reads the unit setting and the colors and passes them down as props; the inner
 * readout gets the delta from its hook, and draws nothing while there is none.
 */
import { StyleSheet, View } from "react-native";
import { formatElevation } from "@/geo/format";
import type { UnitSystem } from "@/geo/types";
import { useT } from "@/i18n";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { useVerticalDelta } from "./useVerticalDelta";

/** Passes the user's units to the readout. */
export function VerticalDeltaReadoutFeed({ pin }: Pick<Props, "pin">) {
  // Elevations have a unit system of their own in the settings, apart from the general one.
  const { elevationSystem } = useUnits();
  return <VerticalDeltaReadout pin={pin} colors={useM3Colors()} unitSystem={elevationSystem} />;
}

interface Props {
  pin: NavigationTarget;
  colors: M3Colors;
  /** The unit system for elevations. */
  unitSystem: UnitSystem;
}

/** How far the target lies above or below the user, for developers. */
function VerticalDeltaReadout({ pin, colors, unitSystem }: Props) {
  const t = useT();
  const { onSurfaceVariant: color } = colors;
  const delta = useVerticalDelta(pin);
  if (!delta) return null;
  // The sign of the metres picks the caret and the spoken label even when levels are shown. The
  // value itself is written without a sign: -12 gives a downward caret and the text for 12.
  const isUp = delta.magnitudeMeters > 0;
  const value =
    delta.kind === "levels"
      ? t("navigate.levels", { count: Math.abs(delta.levels) })
      : formatElevation(Math.abs(delta.magnitudeMeters), unitSystem);
  return (
    <View
      accessible
      role="img"
      aria-label={t(isUp ? "a11y.navigate.verticalUp" : "a11y.navigate.verticalDown", { value })}
      style={styles.row}
    >
      <FaIcon name={isUp ? "caret-up" : "caret-down"} size={14} color={color} solid />
      <Text aria-hidden style={[styles.text, { color }]}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", gap: 6, marginTop: 4, pointerEvents: "none" },
  text: { fontFamily: Fonts.medium, fontSize: 16 },
});
