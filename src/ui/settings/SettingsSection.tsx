import { View } from "react-native";
import { useShallow } from "zustand/react/shallow";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { GROUPED_ROW_GAP, groupedPositionAt } from "@/ui/list/groupedRows";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { FieldRow } from "./FieldRow";
import { rowsFor, type SettingsGroup } from "./settingRows";
import { useTold } from "./useTold";

interface Props {
  group: SettingsGroup;
  /** What is typed into the filter. */
  query?: string;
}

/** A group of settings under its name; nothing at all when the filter finds none of them. */
export function SettingsSection({ group, query = "" }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const label = useTold(group.label);
  const rows = useAppStore(useShallow((state) => rowsFor(group, query, state, t)));
  if (rows.length === 0) return null;
  return (
    <View>
      <SectionHeader label={label} colors={colors} />
      <View style={{ gap: GROUPED_ROW_GAP }}>
        {rows.map((row, index) => (
          <FieldRow
            key={group.rows.indexOf(row)}
            row={row}
            position={groupedPositionAt(index, rows.length)}
          />
        ))}
      </View>
    </View>
  );
}
