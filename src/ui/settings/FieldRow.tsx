/*
 * Turns the description of a setting into the row component that fits it, judging by the keys the
 * description has. A row with its own component draws itself, a field without choices becomes a
 * switch, and the rest become rows to press. Each kind is a separate component, so each calls its
 * own fixed set of hooks. Field values come from the app store and go back through `writeField`.
 */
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
import { useLabel } from "./useLabel";

interface Props<Row> {
  row: Row;
  position: GroupedPosition;
}

/** Draws a settings row from its description. */
export function FieldRow({ row, position }: Props<SettingRow>) {
  if ("Live" in row) return <Live row={row} position={position} />;
  // A field with choices isn't simply on or off, so it goes to `PressedRow`, which steps through
  // them.
  return "field" in row && !("choices" in row) ? (
    <FieldSwitch row={row} position={position} />
  ) : (
    <PressedRow row={row} position={position} />
  );
}

function Live({ row, position }: Props<LiveRow>) {
  return <row.Live label={useLabel(row.label)} position={position} />;
}

function FieldSwitch({ row, position }: Props<SwitchRow>) {
  const { field, disabled, icon, iconStyle, iconNode } = row;
  // Resolved before the JSX, so that a missing label gives no badge instead of one without text.
  const badge = useLabel(row.badge);
  return (
    <SettingsToggleRow
      {...{ icon, iconStyle, iconNode, position }}
      label={useLabel(row.label)}
      subtitle={useLabel(row.subtitle)}
      legend={useLabel(row.legend)}
      badge={badge === undefined ? undefined : { label: badge, tone: "experimental" }}
      value={useAppStore((state) => state[field])}
      disabled={useAppStore((state) => disabled?.(state) ?? false)}
      onValueChange={(value) => writeField(field, value)}
    />
  );
}

function PressedRow({ row, position }: Props<Exclude<SettingRow, SwitchRow | LiveRow>>) {
  const { icon, iconStyle, iconNode } = row;
  const router = useRouter();

  function press() {
    // Reads the state at the moment of the press, without subscribing the row to the whole store.
    const state = useAppStore.getState();
    // Opening a screen comes first, then the row's own handler; only a row with neither writes its
    // field, with `nextOf` given the keys of the choices and the current value.
    if ("opens" in row) router.push(row.opens);
    else if ("onPress" in row) row.onPress(state);
    else writeField(row.field, nextOf(Object.keys(row.choices), state[row.field]));
  }
  // Hooks must run in the same order on every render, so a missing hint passes undefined to
  // `useLabel` instead of skipping the call.
  return (
    <SettingsRow
      {...{ icon, iconStyle, iconNode, position }}
      label={useLabel(row.label)}
      subtitle={useLabel(row.subtitle)}
      value={useLabel(valueOf(row))}
      accessibilityHint={useLabel("accessibilityHint" in row ? row.accessibilityHint : undefined)}
      showDot={useAppStore((state) => "showDot" in row && row.showDot?.(state))}
      external={"external" in row && row.external}
      onPress={press}
    />
  );
}
