/*
 * Shows four segmented controls bound to one value, so a change reported by one moves the
 * selection in all. They differ in their segments and in the announcing, icon-only and disabled
 * options.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { SegmentedControl } from "@/ui/choice/SegmentedControl";

const WORDS = [
  { value: "a", label: "Metric" },
  { value: "b", label: "Imperial" },
  { value: "c", label: "Nautical" },
] as const;
/**
 * The values must match those of `WORDS`, because one state selects in both lists: "b" is Imperial
 * there and Trash here.
 */
const PICTURES = [
  { value: "a", label: "Pins", icon: "location-dot", badge: 12 },
  { value: "b", label: "Trash", icon: "trash", badge: 3 },
  { value: "c", label: "Map", icon: "map" },
] as const;

export function SegmentedControlSection() {
  const [value, setValue] = useState<"a" | "b" | "c">("a");
  const shared = { value, onChange: setValue };
  return (
    <View style={styles.list}>
      <SegmentedControl {...shared} segments={WORDS} announceSelected />
      <SegmentedControl {...shared} segments={PICTURES} />
      <SegmentedControl {...shared} segments={PICTURES} iconOnly />
      <SegmentedControl {...shared} segments={WORDS} disabled />
    </View>
  );
}

const styles = StyleSheet.create({ list: { paddingHorizontal: 16, gap: 8 } });
