import { i18n } from "@/i18n";

/** Joins texts with the language's list separator; empty ones are skipped. */
export function listed(parts: readonly (string | false | null | undefined)[]): string {
  return parts.filter(Boolean).join(i18n.t("units.listSeparator"));
}

const COLONS: Readonly<Record<string, string>> = { fr: " : ", ja: "：" };

/** Joins a label and its value with the language's colon. */
export function labelled(label: string, value: string | number): string {
  return `${label}${COLONS[i18n.language] ?? ": "}${value}`;
}
