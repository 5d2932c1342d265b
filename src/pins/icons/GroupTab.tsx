/*
 * Draws one tab that widens to show its label while it is selected. A spring moves progress
 * between 0 and 1, and the animated styles derive corners, border, color, padding and label width
 * from it. The label's full width has to be known for this, so an invisible copy of the text is
 * laid out first and removed once it has been measured. A pulse from the parent adds a bounce to
 * the tab that it goes to. The tab reports its own layout, so that the strip around it can scroll.
 */
import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from "react-native-reanimated";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { buttonGroupBump, useNeighborSqueeze } from "@/ui/choice/buttonGroup";
import type { ButtonGroupPulse } from "@/ui/choice/buttonGroupPulse";
import {
  SHEET_TILE_GLYPH_SIZE,
  SHEET_TILE_RADIUS_SELECTED,
  SHEET_TILE_SIZE,
} from "@/ui/choice/SheetSectionTabs";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

const ICON_SLOT = Math.ceil(SHEET_TILE_GLYPH_SIZE * 1.25);
/**
 * Makes a collapsed tab as wide as it is high: the icon slot and the padding on both sides add up
 * to SHEET_TILE_SIZE.
 */
export const PILL_HPAD_COLLAPSED = (SHEET_TILE_SIZE - ICON_SLOT) / 2;
const PILL_HPAD_EXPANDED = 16;
const PILL_SQUEEZE = PILL_HPAD_COLLAPSED / 4;
const PILL_BOUNCE = PILL_HPAD_COLLAPSED;
const PILL_RADIUS_ROUND = 24;
const PILL_RADIUS_SELECTED = SHEET_TILE_RADIUS_SELECTED;
const PILL_BORDER = 3;
const GROUP_LABEL_GAP = 6;
/**
 * The damping is slightly above the critical value of 2·√(220·0.7) ≈ 24.8, so a tab that starts at
 * rest settles without swinging past its target.
 */
const TAB_SPRING = { damping: 26, stiffness: 220, mass: 0.7 };

interface Props {
  index: number;
  faName: GlyphName;
  label: string;
  active: boolean;
  pulse: ButtonGroupPulse | null;
  onPress: () => void;
  onLayout: (layout: { x: number; width: number }) => void;
}

/** Tab of an icon group; shows its label while selected. */
export function GroupTab({ index, faName, label, active, pulse, onPress, onLayout }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Null until the invisible copy has been laid out. Until then the label has a width of 0, even
  // in a selected tab.
  const [labelWidth, setLabelWidth] = useState<number | null>(null);
  // Starts at its final value, so a tab that is selected from the start doesn't animate open.
  const progress = useSharedValue(active ? 1 : 0);
  const bounce = useSharedValue(0);
  const squeeze = useNeighborSqueeze(index, pulse);
  useEffect(() => {
    progress.set(withSpring(active ? 1 : 0, TAB_SPRING));
  }, [active, progress]);
  useEffect(() => {
    // Only a change to this tab from another one makes it bounce; pressing the selected tab again
    // doesn't.
    if (pulse && pulse.to === index && pulse.from !== index) bounce.set(buttonGroupBump());
  }, [pulse, index, bounce]);

  const pill = useAnimatedStyle(() => {
    // A spring can leave the range of 0 to 1 when it is redirected midway. The limits keep the
    // border from becoming negative and the color between its two ends.
    const shown = Math.min(1, Math.max(0, progress.get()));
    return {
      borderRadius: PILL_RADIUS_ROUND + (PILL_RADIUS_SELECTED - PILL_RADIUS_ROUND) * shown,
      borderWidth: PILL_BORDER * shown,
      backgroundColor: interpolateColor(
        shown,
        [0, 1],
        [colors.surfaceContainer, colors.secondaryContainer],
      ),
      transform: [{ translateX: -PILL_BOUNCE * bounce.get() }],
    };
  });
  // At rest, the padding goes from PILL_HPAD_COLLAPSED at progress 0 to 16 at progress 1. A bounce
  // adds the same amount on both sides, while the pill moves left by that amount, so it seems to
  // grow from its center. The lower limit is needed because padding can't be negative.
  const row = useAnimatedStyle(() => ({
    paddingHorizontal: Math.max(
      0,
      PILL_HPAD_COLLAPSED +
        (PILL_HPAD_EXPANDED - PILL_HPAD_COLLAPSED) * progress.get() -
        PILL_SQUEEZE * squeeze.get() +
        PILL_BOUNCE * bounce.get(),
    ),
  }));
  const width = labelWidth ?? 0;
  // Only the clip changes its width; the text inside keeps the full one. The label is thus
  // uncovered gradually instead of being shortened with an ellipsis in each frame.
  const clip = useAnimatedStyle(() => ({
    width: Math.max(0, width * progress.get()),
    marginLeft: Math.max(0, GROUP_LABEL_GAP * progress.get()),
    opacity: Math.min(1, Math.max(0, progress.get())),
  }));

  const color = active ? colors.onSecondaryContainer : colors.onSurfaceVariant;
  // Shared by the visible label and the measured copy. If their fonts differed, the measured width
  // wouldn't fit.
  const text = [styles.label, { color }];
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => onLayout(nativeEvent.layout)}
      style={[styles.pill, { borderColor: colors.primary }, pill]}
    >
      <PlatformPressable
        scrollCancel
        accessibilityRole="tab"
        accessibilityLabel={t("a11y.iconPicker.groupTab", { name: label })}
        accessibilityState={{ selected: active }}
        onPress={onPress}
        style={styles.press}
      >
        <Animated.View style={[styles.row, row]}>
          <View style={styles.slot}>
            <FaIcon name={faName} size={SHEET_TILE_GLYPH_SIZE} color={color} solid />
          </View>
          <Animated.View aria-hidden style={[styles.clip, clip]}>
            <Text numberOfLines={1} style={[text, { width }]}>
              {label}
            </Text>
          </Animated.View>
        </Animated.View>
      </PlatformPressable>
      {labelWidth === null && (
        <View aria-hidden style={styles.measure}>
          <Text
            // Browsers round the measured width, which would cut the label.
            onLayout={({ nativeEvent }) => setLabelWidth(Math.ceil(nativeEvent.layout.width) + 1)}
            style={text}
          >
            {label}
          </Text>
        </View>
      )}
    </Animated.View>
  );
}

/**
 * The measured copy gets a wide box of its own, because inside the narrow pill its text would
 * wrap. Aligning it to the start keeps the text from stretching to the 400 px, which would then be
 * measured instead of the label.
 */
const styles = StyleSheet.create({
  pill: { height: SHEET_TILE_SIZE, overflow: "hidden" },
  press: { flex: 1, justifyContent: "center" },
  row: { flexDirection: "row", alignItems: "center" },
  slot: { width: ICON_SLOT, alignItems: "center" },
  clip: { overflow: "hidden" },
  label: { fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18 },
  measure: { position: "absolute", width: 400, alignItems: "flex-start", opacity: 0 },
});
