import type { Href } from "expo-router";
import type { ComponentType } from "react";
import type { TextKey, Translate } from "@/i18n";
import { foldCase } from "@/lib/foldCase";
import { type AppStoreState, useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";
import type { GlyphName } from "@/ui/icons/FaIcon";
import type { GroupedPosition } from "@/ui/list/groupedRows";
import type { RowIcon } from "./SettingsRowBody";

/** A text key, or a function that makes the text from the state. */
export type Label = TextKey | ((state: AppStoreState, t: Translate) => string);

interface Row extends RowIcon {
  label: Label;
  subtitle?: Label;
  /** English words that the filter also matches. */
  searchTerms?: string;
  /** If given, the row is left out while this is false. */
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

/** Switch for a boolean field. */
export interface SwitchRow extends Row {
  field: SwitchField;
  legend?: Label;
  badge?: Label;
  disabled?: (state: AppStoreState) => boolean;
}

/** Shows the value of a field; a press sets the next one, in the order of `choices`. */
export type ChoiceRow = {
  [F in ChoiceField]: Row & {
    field: F;
    choices: Readonly<Partial<Record<StateFields[F], TextKey>>>;
    /** Replaces the text of the choice. */
    value?: Label;
    accessibilityHint?: TextKey;
  };
}[ChoiceField];

/** Opens a screen. */
interface LinkRow extends Row {
  opens: Href;
  value?: Label;
  /** Shows a notification dot while this is true. */
  showDot?: (state: AppStoreState) => boolean;
}

/** Runs an action. */
interface ActionRow extends Row {
  onPress: (state: AppStoreState) => void;
  value?: Label;
  /** Opens something outside the app. */
  external?: boolean;
}

/** A component of its own, for live data. The filter matches only its label and search terms. */
export interface LiveRow extends Pick<Row, "label" | "searchTerms" | "isShown"> {
  Live: ComponentType<LiveRowProps>;
}

export interface LiveRowProps {
  label: string;
  position: GroupedPosition;
}

/** Description of one settings row. */
export type SettingRow = SwitchRow | ChoiceRow | LinkRow | ActionRow | LiveRow;

export interface SettingsGroup {
  sectionKey: string;
  label: Label;
  /** English words with which the filter matches the whole section. */
  keywords?: string;
  /** Icon in the section picker; sections without one aren't listed there. */
  icon?: GlyphName;
  rows: readonly SettingRow[];
}

export function resolveLabel(text: Label, state: AppStoreState, t: Translate): string {
  return typeof text === "function" ? text(state, t) : t(text);
}

/** The value shown in a row; undefined if it has none. */
export function valueOf(row: SettingRow): Label | undefined {
  if ("value" in row && row.value) return row.value;
  if (!("choices" in row)) return undefined;
  const choices: Readonly<Record<string, TextKey>> = row.choices;
  return (state, t) => t(choices[state[row.field]]!);
}

export function writeField(field: FieldWithSetter, value: unknown): void {
  const setter = `set${field.charAt(0).toUpperCase()}${field.slice(1)}` as keyof AppStoreState;
  (useAppStore.getState()[setter] as (value: unknown) => void)(value);
}

/** The next choice; the first one if the current value isn't among them. */
export function nextOf<Choice>(choices: readonly Choice[], current: unknown): Choice {
  return choices[(choices.findIndex((choice) => choice === current) + 1) % choices.length]!;
}

/** Rows of a section that match the filter; all for an empty query. */
export function rowsFor(
  { label, keywords, rows }: SettingsGroup,
  query: string,
  state: AppStoreState,
  t: Translate,
): readonly SettingRow[] {
  const needle = foldCase(query.trim());
  const read = (text: Label | undefined) => text && resolveLabel(text, state, t);
  const matches = (...texts: (string | undefined)[]) =>
    foldCase(texts.filter(Boolean).join(" ")).includes(needle);
  const shown = rows.filter(({ isShown }) => isShown?.(state) ?? true);
  if (needle === "" || matches(read(label), keywords)) return shown;
  return shown.filter((row) => {
    if ("Live" in row) return matches(read(row.label), row.searchTerms);
    const { legend, badge }: Partial<SwitchRow> = "legend" in row || "badge" in row ? row : {};
    const shownTexts = [row.label, row.subtitle, valueOf(row), legend].map(read);
    return matches(...shownTexts, row.searchTerms, read(badge));
  });
}
