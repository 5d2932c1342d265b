/*
 * Draws a sample of the app's controls in the colours that `useM3Colors` gives at its place in the
 * tree, so a parent that supplies another theme recolours it. The caller's `scale` multiplies the
 * sizes of buttons, tabs and chips. The first tab and the first chip are drawn as selected, so
 * both states of each control can be compared. Nothing here reads or changes the stored theme.
 */
import { StyleSheet, View } from "react-native";
import { type TextKey, useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

/**
 * The first entry is drawn as the active tab. The glyph names also serve as React keys, so each
 * may appear only once.
 */
const TABS: readonly GlyphName[] = ["location-dot", "compass", "gear"];

/**
 * The first chip gets the border of a selected one. The icons serve as keys here too and must stay
 * unique.
 */
const CHIPS: readonly { icon: GlyphName; label: TextKey }[] = [
  { icon: "car", label: "icons.labels.car" },
  { icon: "tent", label: "icons.labels.tent" },
  { icon: "mountain-sun", label: "icons.labels.mountain-sun" },
];

/**
 * Gives the buttons a handler to hold; the card's `pointerEvents` keeps touches from reaching
 * them.
 */
const nothing = () => {};

/** Buttons, tab bar and chips in the selected theme; not interactive. */
export function PreviewCard({ scale }: { scale: number }) {
  const t = useT();
  const colors = useM3Colors();
  // In the chip's style list the later entry wins, so the selected border has to come after
  // `secondaryBorder`, or that one could replace its width and colour. At a scale of 0.75, the
  // vertical padding of a chip shrinks from 7 to 5.25 and its text from 13 to 9.75. The card's own
  // padding stays at 16.
  return (
    <View
      style={[styles.card, { gap: 16 * scale, backgroundColor: colors.surfaceContainer }]}
      pointerEvents="none"
    >
      <View style={[styles.row, { gap: 12 * scale }]}>
        <View style={styles.fill}>
          <Button title={t("themePicker.previewPrimary")} onPress={nothing} scale={scale} />
        </View>
        <View style={styles.fill}>
          <Button
            title={t("themePicker.previewSecondary")}
            onPress={nothing}
            variant="secondary"
            scale={scale}
          />
        </View>
      </View>
      <TabBarPreview scale={scale} />
      <View style={[styles.chips, { gap: 8 * scale }]}>
        {CHIPS.map(({ icon, label }, index) => (
          <View
            key={icon}
            style={[
              styles.chip,
              { paddingVertical: 7 * scale, paddingHorizontal: 12 * scale, gap: 7 * scale },
              { backgroundColor: colors.secondaryContainer },
              secondaryBorder(colors),
              index === 0 && { borderWidth: 2, borderColor: colors.primary },
            ]}
          >
            <FaIcon name={icon} size={14 * scale} color={colors.onSecondaryContainer} solid />
            <Text
              style={[
                styles.chipText,
                { fontSize: 13 * scale, lineHeight: 18 * scale },
                { color: colors.onSecondaryContainer },
              ]}
            >
              {t(label)}
            </Text>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Draws the tabs as round buttons in a bar. At scale 1 a tab is 42 wide and high with an icon of
 * 19; at 0.75 it is 31.5 with an icon of 14.25. The radius of 40 is more than half the side in
 * both cases, so the shape stays a circle.
 */
function TabBarPreview({ scale }: { scale: number }) {
  const colors = useM3Colors();
  // The fill and the icon colour test the same index. They form a pair, `primary` with
  // `onPrimary`, so moving the selection means changing both tests.
  return (
    <View style={[styles.tabs, { backgroundColor: colors.surfaceContainerHigh }]}>
      {TABS.map((icon, index) => (
        <View
          key={icon}
          style={[
            styles.tab,
            { width: 42 * scale, height: 42 * scale },
            index === 0 && { backgroundColor: colors.primary },
          ]}
        >
          <FaIcon
            name={icon}
            size={19 * scale}
            color={index === 0 ? colors.onPrimary : colors.onSurfaceVariant}
            solid
          />
        </View>
      ))}
    </View>
  );
}

/**
 * Holds only values that don't follow `scale`; sizes that do are set inline, where the prop is
 * known. The gap and padding of the tab bar are therefore the same at each scale.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  card: { padding: 16, borderRadius: 20 },
  row: { flexDirection: "row" },
  tabs: { flexDirection: "row", alignSelf: "center", gap: 8, padding: 6, borderRadius: 40 },
  tab: { borderRadius: 40, alignItems: "center", justifyContent: "center" },
  chips: { flexDirection: "row", flexWrap: "wrap", justifyContent: "center" },
  chip: { flexDirection: "row", alignItems: "center", borderRadius: 40 },
  chipText: { fontFamily: Fonts.medium },
});
