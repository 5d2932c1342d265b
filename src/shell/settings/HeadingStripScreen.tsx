/*
 * Shows the switch for the heading strip and, while it is on, a moving preview and the rows for
 * the strip's parts. The rows are data: each entry names its texts, its icon and a store field,
 * and `FieldRow` gets the entry with its position in the group. `showCompass` alone decides
 * whether the preview and the part rows are there.
 */
import { useEffect } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  Easing,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { CompassStrip } from "@/compass/strip/CompassStrip";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { SubScreen } from "@/ui/layout/SubScreen";
import { GROUPED_ROW_GAP, groupedPositionAt } from "@/ui/list/groupedRows";
import { FieldRow } from "@/ui/settings/FieldRow";
import type { SwitchRow } from "@/ui/settings/settingRows";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { Text } from "@/ui/text/Text";

/**
 * Kept apart from `PARTS` because it stays in the list while the strip is off; without it, this
 * screen would have no row for turning the strip on again.
 */
const SWITCH: SwitchRow = {
  label: "heading.enableLabel",
  subtitle: "heading.enableSubtitle",
  icon: "compass",
  iconStyle: "solid",
  field: "showCompass",
};

/** What stands on the strip, while there is one. */
const PARTS: readonly SwitchRow[] = [
  {
    label: "heading.pinLabel",
    subtitle: "heading.pinSubtitle",
    icon: "location-dot",
    iconStyle: "solid",
    field: "showHeadingStripPin",
  },
  {
    label: "heading.sunMoonLabel",
    subtitle: "heading.sunMoonSubtitle",
    icon: "sun",
    iconStyle: "solid",
    field: "showHeadingSunMoon",
  },
  {
    label: "heading.detailsLabel",
    subtitle: "heading.detailsSubtitle",
    icon: "magnet",
    field: "showHeadingDetails",
  },
];

export function HeadingStripScreen() {
  const t = useT();
  const colors = useM3Colors();
  const { bottom } = useSafeAreaInsets();
  // The two belong together: the scroll view reports to `onScroll`, and `SubScreen` gets
  // `scrollY`.
  const { scrollY, onScroll } = useScrollEdgeFade();
  const isOn = useAppStore((state) => state.showCompass);
  // Positions are computed from this list, so they change with the switch. Off, the only row is 0
  // of 1; on, the rows are 0 to 3 of 4.
  const rows = isOn ? [SWITCH, ...PARTS] : [SWITCH];
  return (
    <SubScreen title={t("settings.heading")} scrollY={scrollY}>
      <Animated.ScrollView
        onScroll={onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={{ paddingBottom: 40 + bottom }}
      >
        <Text style={[styles.description, { color: colors.onSurfaceVariant }]}>
          {t("heading.description")}
        </Text>
        {isOn && <Preview />}
        <View style={{ gap: GROUPED_ROW_GAP }}>
          {rows.map((row, index) => (
            <FieldRow key={row.field} row={row} position={groupedPositionAt(index, rows.length)} />
          ))}
        </View>
      </Animated.ScrollView>
    </SubScreen>
  );
}

/**
 * The heading swings through north, from -40° (the same direction as 320°) to 40°. The negative
 * number matters: an animation from 320 to 40 would run 280° the long way round instead of 80°.
 */
const SWING_DEG = 40;
/**
 * One swing of 80° takes 3 s, so the strip is back at its start after 6 s.
 */
const SWING = { duration: 3000, easing: Easing.inOut(Easing.quad) };

/** The strip of somebody who looks to the left and to the right. */
function Preview() {
  const colors = useM3Colors();
  // Begins at the left end, which is also where each round of the animation ends, so the repeats
  // join without a jump.
  const heading = useSharedValue(-SWING_DEG);
  const highDetail = useAppStore((state) => state.highDetailDial);
  // Repeats without end. The preview is mounted only while the strip is on, so switching it off
  // and on starts the swing afresh from the left.
  useEffect(() => {
    heading.set(
      withRepeat(withSequence(withTiming(SWING_DEG, SWING), withTiming(-SWING_DEG, SWING)), -1),
    );
  }, [heading]);
  return (
    <View aria-hidden style={[styles.preview, { backgroundColor: colors.surfaceContainer }]}>
      <CompassStrip heading={heading} highDetail={highDetail} />
    </View>
  );
}

/**
 * The hidden overflow clips the strip to the rounded corners of the preview.
 */
const styles = StyleSheet.create({
  description: {
    paddingHorizontal: SETTINGS_GUTTER,
    fontFamily: Fonts.regular,
    fontSize: 14,
    lineHeight: 20,
  },
  preview: {
    marginHorizontal: SETTINGS_GUTTER,
    marginVertical: 20,
    paddingVertical: 16,
    borderRadius: 20,
    overflow: "hidden",
  },
});
