/*
 * Draws one group of settings: `rowsFor` picks the rows that are shown and match the query, and
 * each goes to a FieldRow with its place in the group. The choice is made inside the store
 * selector, so rows come and go as the state changes.
 */
import { View } from "react-native";
import { useShallow } from "zustand/react/shallow";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { GROUPED_ROW_GAP, groupedPositionAt } from "@/ui/list/groupedRows";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { FieldRow } from "./FieldRow";
import { rowsFor, type SettingsGroup } from "./settingRows";
import { useLabel } from "./useLabel";

interface Props extends SettingsGroup {
  /** Text of the filter. */
  query?: string;
}

/** A section of settings with its header; draws nothing if no row matches the filter. */
export function SettingsSection({ query = "", ...section }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const label = useLabel(section.label);
  // The filter builds a new array on each call. `useShallow` compares its elements, so an
  // unchanged selection isn't taken for a change of the store.
  const rows = useAppStore(useShallow((state) => rowsFor(section, query, state, t)));
  if (rows.length === 0) return null;
  // Keys come from the unfiltered list, positions from the filtered one. If row 0 is filtered out,
  // row 1 keeps key 1, and with it its component state, but moves to position 0 and gets the shape
  // of a first row.
  return (
    <View>
      <SectionHeader label={label} colors={colors} />
      <View style={{ gap: GROUPED_ROW_GAP }}>
        {rows.map((row, index) => (
          <FieldRow
            key={section.rows.indexOf(row)}
            row={row}
            position={groupedPositionAt(index, rows.length)}
          />
        ))}
      </View>
    </View>
  );
}
