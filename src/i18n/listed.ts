import { i18n } from "@/i18n";

/** One after the other, with the comma of the language; what is absent is left out. */
export function listed(parts: readonly (string | false | null | undefined)[]): string {
  return parts.filter(Boolean).join(i18n.t("units.listSeparator"));
}
