import type en from "./tables/en.json";

type PluralForm = "zero" | "one" | "two" | "few" | "many" | "other";

/** Plural keys are looked up without the suffix of their form. */
type Family<Key extends string> = Key extends `${infer Name}_${PluralForm}` ? Name : Key;

type Keys<Table> = {
  [Key in keyof Table & string]: Table[Key] extends string
    ? Family<Key>
    : `${Key}.${Keys<Table[Key]>}`;
}[keyof Table & string];

/** Key of a text; a missing or misspelt key is a type error. */
export type TextKey = Keys<typeof en>;

export interface TextValues {
  [name: string]: string | number | undefined;
  /** Fills {{count}} and chooses the plural form. */
  count?: number;
  /** Shown when no table holds the key. */
  defaultValue?: string;
}

export type Translate = (key: TextKey, values?: TextValues) => string;
