import { useRouter } from "expo-router";
import { useAppStore } from "@/store/appStore";
import type { GroupedPosition } from "@/ui/list/groupedRows";
import {
  type LiveRow,
  nextOf,
  type SettingRow,
  type SwitchRow,
  valueOf,
  writeField,
} from "./settingRows";
import { SettingsRow } from "./SettingsRow";
import { SettingsToggleRow } from "./SettingsToggleRow";
import { useTold } from "./useTold";

interface Props<Row> {
  row: Row;
  position: GroupedPosition;
}

/** A settings row built from its description. */
export function FieldRow({ row, position }: Props<SettingRow>) {
  if ("Live" in row) return <Live row={row} position={position} />;
  return "field" in row && !("choices" in row) ? (
    <FieldSwitch row={row} position={position} />
  ) : (
    <PressedRow row={row} position={position} />
  );
}

function Live({ row, position }: Props<LiveRow>) {
  return <row.Live label={useTold(row.label)} position={position} />;
}

function FieldSwitch({ row, position }: Props<SwitchRow>) {
  const { field, isDisabled, icon, iconStyle, iconNode } = row;
  const badge = useTold(row.badge);
  return (
    <SettingsToggleRow
      {...{ icon, iconStyle, iconNode, position }}
      label={useTold(row.label)}
      subtitle={useTold(row.subtitle)}
      legend={useTold(row.legend)}
      badge={badge === undefined ? undefined : { label: badge, tone: "experimental" }}
      value={useAppStore((state) => state[field])}
      disabled={useAppStore((state) => isDisabled?.(state) ?? false)}
      onValueChange={(value) => writeField(field, value)}
    />
  );
}

function PressedRow({ row, position }: Props<Exclude<SettingRow, SwitchRow | LiveRow>>) {
  const { icon, iconStyle, iconNode } = row;
  const router = useRouter();

  function press() {
    const state = useAppStore.getState();
    if ("opens" in row) router.push(row.opens);
    else if ("press" in row) row.press(state);
    else writeField(row.field, nextOf(Object.keys(row.choices), state[row.field]));
  }
  return (
    <SettingsRow
      {...{ icon, iconStyle, iconNode, position }}
      label={useTold(row.label)}
      subtitle={useTold(row.subtitle)}
      value={useTold(valueOf(row))}
      accessibilityHint={useTold("hint" in row ? row.hint : undefined)}
      showDot={useAppStore((state) => "isNew" in row && row.isNew?.(state))}
      external={"external" in row && row.external}
      onPress={press}
    />
  );
}
