/*
 * Draws a row of tiles, one per section, and animates the move of the selection between them. The
 * selection belongs to the parent: a press reports the section's id through `onSelect`, and the
 * tiles take their new look when `selectedId` comes back changed. The same press fires a pulse
 * holding the old and the new index, which goes to each tile; the target widens for a moment while
 * its neighbours narrow. Selection, growth and squeeze are separate animated values that meet in
 * one style per tile.
 */
import { useEffect } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  Easing,
  interpolate,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
} from "react-native-reanimated";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { useTween } from "@/ui/useTween";
import {
  BUTTON_GROUP_DESELECT_MS,
  buttonGroupBump,
  useButtonGroupPulse,
  useNeighborSqueeze,
} from "./buttonGroup";
import type { ButtonGroupPulse } from "./buttonGroupPulse";

export const SHEET_TILE_SIZE = 48;
export const SHEET_TILE_GLYPH_SIZE = 18;
export const SHEET_TILE_RADIUS_SELECTED = 14;
const BORDER_PX = 3;
/**
 * At the peak value of 1 a pressed tile widens from 48 to 54 px, and a squeezed neighbour narrows
 * to 44 px.
 */
const GROW_PX = 6;
const SQUEEZE_PX = 4;
const SELECT = { duration: BUTTON_GROUP_DESELECT_MS, easing: Easing.out(Easing.quad) };

interface SheetSection<Id extends string> {
  id: Id;
  faName: GlyphName;
  accessibilityLabel: string;
}

interface Props<Id extends string> {
  sections: readonly SheetSection<Id>[];
  selectedId: Id;
  onSelect: (id: Id) => void;
}

/** Switches between the sections of a sheet. */
export function SheetSectionTabs<Id extends string>({ sections, selectedId, onSelect }: Props<Id>) {
  const { pulse, firePulse } = useButtonGroupPulse();
  // This is -1 if no section has the id. Then no tile is selected, a press on any of them counts,
  // and the pulse starts from -1, so both neighbours of the target are squeezed.
  const selectedIndex = sections.findIndex(({ id }) => id === selectedId);
  return (
    <View role="tablist" style={styles.row}>
      {sections.map((section, index) => (
        <Tile
          key={section.id}
          index={index}
          faName={section.faName}
          accessibilityLabel={section.accessibilityLabel}
          selected={index === selectedIndex}
          pulse={pulse}
          onPress={() => {
            // A press on the selected tile ends here, without haptic, pulse or callback.
            if (index === selectedIndex) return;
            hapticTabSwitch();
            // `selectedIndex` still holds the old selection, since it comes from the props of this
            // render.
            firePulse(selectedIndex, index);
            onSelect(section.id);
          }}
        />
      ))}
    </View>
  );
}

interface TileProps {
  index: number;
  faName: GlyphName;
  accessibilityLabel: string;
  selected: boolean;
  pulse: ButtonGroupPulse | null;
  onPress: () => void;
}

function Tile({ index, faName, accessibilityLabel, selected, pulse, onPress }: TileProps) {
  const colors = useM3Colors();
  const selection = useTween(selected ? 1 : 0, SELECT);
  const grow = useSharedValue(0);
  const squeeze = useNeighborSqueeze(index, pulse);

  useEffect(() => {
    // The pulse is null until the first press, so the tile selected at the start does not bump.
    // Each press makes a new pulse object, so the effect runs again even if the same tile is
    // chosen a second time.
    if (pulse?.to === index) grow.set(buttonGroupBump());
  }, [pulse, index, grow]);

  // At rest, an unselected tile is a circle, 48 px wide with a radius of 24 and no border; a
  // selected one has a radius of 14 and a 3 px border. Only the width follows the bump, as the
  // height is fixed in the style sheet.
  const look = useAnimatedStyle(() => ({
    width: SHEET_TILE_SIZE + GROW_PX * grow.get() - SQUEEZE_PX * squeeze.get(),
    borderRadius: interpolate(
      selection.get(),
      [0, 1],
      [SHEET_TILE_SIZE / 2, SHEET_TILE_RADIUS_SELECTED],
    ),
    borderWidth: BORDER_PX * selection.get(),
    backgroundColor: interpolateColor(
      selection.get(),
      [0, 1],
      [colors.surfaceContainer, colors.secondaryContainer],
    ),
  }));
  return (
    <Animated.View style={[styles.tile, { borderColor: colors.primary }, look]}>
      <PlatformPressable
        accessibilityRole="tab"
        accessibilityLabel={accessibilityLabel}
        accessibilityState={{ selected }}
        onPress={onPress}
        style={styles.press}
      >
        <FaIcon
          name={faName}
          size={SHEET_TILE_GLYPH_SIZE}
          color={selected ? colors.onSecondaryContainer : colors.onSurfaceVariant}
          solid
        />
      </PlatformPressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", justifyContent: "center", gap: 10 },
  tile: { height: SHEET_TILE_SIZE, overflow: "hidden" },
  press: { flex: 1, alignItems: "center", justifyContent: "center" },
});
