import type { en } from "./en";

type PluralForm = "zero" | "one" | "two" | "few" | "many" | "other";

/** A plural family is looked up by its name, without the form. */
type Family<Key extends string> = Key extends `${infer Name}_${PluralForm}` ? Name : Key;

type Keys<Table> = {
  [Key in keyof Table & string]: Table[Key] extends string
    ? Family<Key>
    : `${Key}.${Keys<Table[Key]>}`;
}[keyof Table & string];

/** Every text of the app; a missing or misspelt key does not compile. */
export type TextKey = Keys<typeof en>;

export interface TextValues {
  [name: string]: string | number | undefined;
  /** Fills {{count}} and chooses the plural form. */
  count?: number;
  /** Shown when no table holds the key. */
  defaultValue?: string;
}

export type Translate = (key: TextKey, values?: TextValues) => string;
