/*
 * Lets the user pick the maximum pin distance and previews how many pins it leaves. The slider
 * moves over stop indexes, not metres: the stored range is turned into an index for display, and a
 * chosen index back into a range for the store. Both directions need the same unit system, as the
 * stops depend on it. The preview reads pins, groups and hidden keys itself and gets only the
 * range from the slider.
 */
import { useMemo } from "react";
import { StyleSheet, View } from "react-native";
import {
  compassPinRangeFromIndex,
  compassPinRangeIndex,
  compassPinRangeMeters,
  compassPinRangeStopCount,
  compassPinRangeValueLabel,
} from "@/geo/compassPinRange";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Slider } from "@/ui/choice/M3Slider";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { pinsOfShownGroups } from "./pinFilter";
import { countInRange, previewCell } from "./rangePreview";

/** Slider for the maximum distance of shown pins. */
export function CompassPinRangeSlider() {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits().system;
  const rangeM = useAppStore((state) => state.compassPinRangeM);
  const unlimited = t("compassPins.rangeUnlimited");
  // A range without a label of its own is shown as unlimited, both in the heading and to screen
  // readers.
  const value = compassPinRangeValueLabel(rangeM, units) ?? unlimited;
  const faint = [styles.end, { color: colors.onSurfaceVariant }];
  return (
    <View>
      <View style={styles.header}>
        <Text role="heading" style={[styles.heading, { color: colors.onSurface }]}>
          {t("compassPins.rangeHeading")}
          <Text style={[styles.heading, { color: colors.primary }]}> · {value}</Text>
        </Text>
        <Preview rangeM={compassPinRangeMeters(rangeM, units)} />
      </View>
      <M3Slider
        value={compassPinRangeIndex(rangeM, units)}
        min={0}
        max={compassPinRangeStopCount(units) - 1}
        onChange={(index) =>
          useAppStore.getState().setCompassPinRangeM(compassPinRangeFromIndex(index, units))
        }
        accessibilityLabel={t("compassPins.rangeHeading")}
        accessibilityValueText={value}
      />
      <View aria-hidden style={styles.ends}>
        <Text style={faint}>
          {compassPinRangeValueLabel(compassPinRangeFromIndex(0, units), units)}
        </Text>
        <Text style={faint}>{unlimited}</Text>
      </View>
    </View>
  );
}

/**
 * Counts only pins of shown groups, so it changes with the group switches as well as with the
 * slider.
 */
function Preview({ rangeM }: { rangeM: number | null }) {
  const t = useT();
  const colors = useM3Colors();
  const pins = useAppStore((state) => state.pins);
  const groups = useAppStore((state) => state.groups);
  const hiddenKeys = useAppStore((state) => state.hiddenCompassGroupIds);
  // Selecting a cell derived from the position, instead of the position itself, ties the count to
  // changes of the cell.
  const cell = useAppStore((state) => previewCell(state.sharedUserLocation));
  // The cell isn't passed to countInRange. It decides whether to count at all, and as a dependency
  // it triggers a new count when it changes.
  const count = useMemo(
    () => cell && countInRange(pinsOfShownGroups(pins, groups, hiddenKeys), rangeM),
    [pins, groups, hiddenKeys, cell, rangeM],
  );
  // Without a cell there is nothing to count from, so the text is left out.
  if (!count) return null;
  return (
    <Text aria-live="polite" style={[styles.preview, { color: colors.onSurfaceVariant }]}>
      {t("compassPins.rangePreview", count)}
    </Text>
  );
}

/**
 * The header wraps, so a long preview moves below the heading instead of squeezing it.
 */
const styles = StyleSheet.create({
  header: { flexDirection: "row", flexWrap: "wrap", alignItems: "baseline", columnGap: 12 },
  heading: { flexGrow: 1, fontFamily: Fonts.semiBold, fontSize: 16, lineHeight: 22 },
  preview: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  ends: { flexDirection: "row", justifyContent: "space-between" },
  end: { fontFamily: Fonts.medium, fontSize: 12, lineHeight: 16 },
});
