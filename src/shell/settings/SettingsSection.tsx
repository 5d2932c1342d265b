/*
 * Puts a header above a group of rows and tells each row its place in the group. Callers pass
 * plain rows without a position, which is worked out here from the index and the number of rows.
 */
import { Children, cloneElement, isValidElement, type ReactElement, type ReactNode } from "react";
import { View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { GROUPED_ROW_GAP, type GroupedPosition, groupedPositionAt } from "@/ui/list/groupedRows";
import { SectionHeader } from "@/ui/list/SectionHeader";

interface Props {
  label: string;
  /** Rows, each of which takes its place in the group as `position`. */
  children: ReactNode;
}

export function SettingsSection({ label, children }: Props) {
  const colors = useM3Colors();
  // Drops null, false and bare text before counting, so a row left out by a condition doesn't
  // shift the others: of three children with one false, the rest are placed as 0 and 1 of 2. A
  // fragment counts as a single row.
  const rows = Children.toArray(children).filter(
    (child): child is ReactElement<{ position?: GroupedPosition }> => isValidElement(child),
  );
  return (
    <View>
      <SectionHeader label={label} colors={colors} />
      <View style={{ gap: GROUPED_ROW_GAP }}>
        {rows.map((row, index) =>
          cloneElement(row, { position: groupedPositionAt(index, rows.length) }),
        )}
      </View>
    </View>
  );
}
