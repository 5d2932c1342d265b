import type { ComponentProps } from "react";
import { View } from "react-native";
import { GROUPED_ROW_GAP, groupedPositionAt } from "@/ui/list/groupedRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";

export type RowProps = ComponentProps<typeof SettingsRow>;

/** Rows that lie together as one card; none of them leads to another screen. */
export function RowGroup({ rows }: { rows: readonly RowProps[] }) {
  return (
    <View style={{ gap: GROUPED_ROW_GAP }}>
      {rows.map((row, index) => (
        <SettingsRow
          key={row.label}
          iconStyle="solid"
          showChevron={false}
          {...row}
          position={groupedPositionAt(index, rows.length)}
        />
      ))}
    </View>
  );
}
