import { i18n } from "@/i18n";

/** Joins texts with the language's list separator; empty ones are skipped. */
export function listed(parts: readonly (string | false | null | undefined)[]): string {
  return parts.filter(Boolean).join(i18n.t("units.listSeparator"));
}
