import { useAppStore } from "@/store/appStore";
import { FIELDS, type StateFields } from "@/store/fields";
import type { GlyphName } from "@/ui/icons/FaIcon";
import type { GroupedPosition } from "@/ui/list/groupedRows";
import {
  type FieldWithSetter,
  type Label,
  type LiveRow,
  type SwitchField,
  type SwitchRow,
  writeField,
} from "@/ui/settings/settingRows";
import { useLabel } from "@/ui/settings/useLabel";
import { LabeledChipRow } from "./LabeledChipRow";

/** The developer tools are in English only. */
export const english =
  (text: string): Label =>
  () =>
    text;

export function toggle(
  field: SwitchField,
  icon: GlyphName,
  label: string,
  subtitle: string,
): SwitchRow {
  return {
    field,
    icon,
    iconStyle: "solid",
    label: english(label),
    subtitle: english(`${subtitle} · Default: ${FIELDS[field].initial ? "on" : "off"}`),
  };
}

export interface Chips<F extends FieldWithSetter> {
  field: F;
  icon: GlyphName;
  label: string;
  subtitle: Label;
  options: readonly StateFields[F][];
  text: (option: StateFields[F]) => string;
}

/** A row of chips for a field's values. */
export function chips<F extends FieldWithSetter>(row: Chips<F>): LiveRow {
  return {
    label: english(row.label),
    Live: ({ position }) => (
      <ChipRow row={row as unknown as Chips<FieldWithSetter>} position={position} />
    ),
  };
}

interface Props {
  row: Chips<FieldWithSetter>;
  position: GroupedPosition;
}

function ChipRow({ row, position }: Props) {
  const { field, icon, label, options, text } = row;
  return (
    <LabeledChipRow
      icon={icon}
      label={label}
      subtitle={useLabel(row.subtitle)}
      options={options.map((value) => ({ value, text: text(value) }))}
      selected={useAppStore((state) => state[field])}
      defaultValue={FIELDS[field].initial}
      onSelect={(value) => writeField(field, value)}
      position={position}
    />
  );
}
