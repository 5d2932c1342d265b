/*
 * Shows the icon tabs of a sheet with a working selection, and below them a dashed ring in a box
 * of its own size.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { SheetSectionTabs } from "@/ui/choice/SheetSectionTabs";
import { DashedRing } from "@/ui/progress/DashedRing";

/**
 * The constant assertion keeps ids and icon names as literal types instead of widening them to
 * string.
 */
const SECTIONS = [
  { id: "name", faName: "pen", accessibilityLabel: "Name" },
  { id: "icon", faName: "star", accessibilityLabel: "Icon" },
  { id: "group", faName: "layer-group", accessibilityLabel: "Group" },
  { id: "notes", faName: "note-sticky", accessibilityLabel: "Notes" },
] as const;

export function ButtonGroupSection() {
  const colors = useM3Colors();
  // Must start with an id from SECTIONS. Being a plain string, a mistyped id would not be caught
  // by the compiler.
  const [selectedId, setSelectedId] = useState<string>("name");
  return (
    <View>
      <SheetSectionTabs sections={SECTIONS} selectedId={selectedId} onSelect={setSelectedId} />
      <View style={styles.ring}>
        <DashedRing size={48} color={colors.primary} strokeWidth={3} dash={[5, 8]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ ring: { width: 48, height: 48, alignSelf: "center" } });
