/*
 * Draws one swatch for each background role in the pair table, filled with that role's color and
 * labelled with the role's own name in the paired text color. The colors come from the theme hook,
 * so the swatches follow the theme in use, and the shared outline color keeps a swatch visible
 * even where its fill matches the page.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

/** Background roles, each with its text role. */
const PAIRS = [
  ["primary", "onPrimary"],
  ["primaryContainer", "onPrimaryContainer"],
  ["secondaryContainer", "onSecondaryContainer"],
  ["tertiary", "onTertiary"],
  ["tertiaryContainer", "onTertiaryContainer"],
  ["error", "onError"],
  ["errorContainer", "onErrorContainer"],
  ["inverseSurface", "inverseOnSurface"],
  ["surface", "onSurface"],
  ["surfaceContainerLow", "onSurface"],
  ["surfaceContainer", "onSurfaceVariant"],
  ["surfaceContainerHigh", "onSurface"],
  ["surfaceContainerHighest", "onSurfaceVariant"],
] as const;

export function PaletteSection() {
  const colors = useM3Colors();
  // The background role is also the React key, so it must not occur twice in the table. Text roles
  // may repeat, as `onSurface` does.
  return (
    <View style={styles.list}>
      {PAIRS.map(([surface, text]) => (
        <View
          key={surface}
          style={[
            styles.swatch,
            { backgroundColor: colors[surface], borderColor: colors.outlineVariant },
          ]}
        >
          <Text style={[styles.name, { color: colors[text] }]}>{surface}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexDirection: "row", flexWrap: "wrap", gap: 8, paddingHorizontal: 16 },
  swatch: { padding: 8, borderRadius: 8, borderWidth: 1 },
  name: { fontFamily: Fonts.medium, fontSize: 13 },
});
