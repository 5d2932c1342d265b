import type { Href } from "expo-router";
import type { ComponentType } from "react";
import type { TextKey, Translate } from "@/i18n";
import { type AppStoreState, useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";
import type { GroupedPosition } from "@/ui/list/groupedRows";
import type { RowIcon } from "./SettingsRowBody";

/** A text of the tables, or one that follows from the state. */
export type Told = TextKey | ((state: AppStoreState, t: Translate) => string);

interface Row extends RowIcon {
  label: Told;
  subtitle?: Told;
  /** English words by which the filter finds the row, beside those that it shows. */
  searchTerms?: string;
  /** The row is absent while this is false. */
  isShown?: (state: AppStoreState) => boolean;
}

export type FieldWithSetter = {
  [F in keyof StateFields]: `set${Capitalize<F>}` extends keyof AppStoreState ? F : never;
}[keyof StateFields];

export type SwitchField = {
  [F in FieldWithSetter]: StateFields[F] extends boolean ? F : never;
}[FieldWithSetter];

type ChoiceField = {
  [F in FieldWithSetter]: StateFields[F] extends string
    ? string extends StateFields[F]
      ? never
      : F
    : never;
}[FieldWithSetter];

/** Turns a field on and off. */
export interface SwitchRow extends Row {
  field: SwitchField;
  legend?: Told;
  badge?: Told;
  isDisabled?: (state: AppStoreState) => boolean;
}

/** A press leads to the next of a field's values, in the order in which they are named here. */
export type ChoiceRow = {
  [F in ChoiceField]: Row & {
    field: F;
    choices: Readonly<Record<StateFields[F], TextKey>>;
    /** Instead of the choice's own text. */
    value?: Told;
    hint?: TextKey;
  };
}[ChoiceField];

/** Opens a screen. */
interface LinkRow extends Row {
  opens: Href;
  value?: Told;
  /** A dot marks it for as long as there is something new behind it. */
  isNew?: (state: AppStoreState) => boolean;
}

/** Does something else. */
interface ActionRow extends Row {
  press: (state: AppStoreState) => void;
  value?: Told;
  /** Leads out of the app. */
  external?: boolean;
}

/** Shows what is so just now, which no field of the state tells; the filter knows its name only. */
export interface LiveRow extends Pick<Row, "label" | "searchTerms" | "isShown"> {
  Live: ComponentType<LiveRowProps>;
}

export interface LiveRowProps {
  label: string;
  position: GroupedPosition;
}

/** All there is to say about one line of a settings screen. */
export type SettingRow = SwitchRow | ChoiceRow | LinkRow | ActionRow | LiveRow;

export interface SettingsGroup {
  label: Told;
  /** English words that find the whole group. */
  searchTerms?: string;
  rows: readonly SettingRow[];
}

export function tell(text: Told, state: AppStoreState, t: Translate): string {
  return typeof text === "function" ? text(state, t) : t(text);
}

/** The value as the row shows it; undefined for one that shows none. */
export function valueOf(row: SettingRow): Told | undefined {
  if ("value" in row && row.value) return row.value;
  if (!("choices" in row)) return undefined;
  const choices: Readonly<Record<string, TextKey>> = row.choices;
  return (state, t) => t(choices[state[row.field]]!);
}

export function writeField(field: FieldWithSetter, value: unknown): void {
  const setter = `set${field.charAt(0).toUpperCase()}${field.slice(1)}` as keyof AppStoreState;
  (useAppStore.getState()[setter] as (value: unknown) => void)(value);
}

/** The choice after the current one; the first one after a value that is not on offer. */
export function nextOf<Choice>(choices: readonly Choice[], current: unknown): Choice {
  return choices[(choices.findIndex((choice) => choice === current) + 1) % choices.length]!;
}

/** The rows of a group to show while this is typed into the filter; all for an empty text. */
export function rowsFor(
  { label, searchTerms, rows }: SettingsGroup,
  query: string,
  state: AppStoreState,
  t: Translate,
): readonly SettingRow[] {
  const wanted = query.trim().toLowerCase();
  const isFound = (words: string | undefined, ...texts: (Told | undefined)[]) =>
    [words, ...texts.map((text) => text && tell(text, state, t))]
      .join(" ")
      .toLowerCase()
      .includes(wanted);
  const shown = rows.filter(({ isShown }) => isShown?.(state) ?? true);
  if (wanted === "" || isFound(searchTerms, label)) return shown;
  return shown.filter((row) => {
    if ("Live" in row) return isFound(row.searchTerms, row.label);
    const { legend, badge }: Partial<SwitchRow> = "legend" in row || "badge" in row ? row : {};
    return isFound(row.searchTerms, row.label, row.subtitle, valueOf(row), legend, badge);
  });
}
