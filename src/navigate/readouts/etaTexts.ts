import { formatOneDecimal, formatWhole } from "@/geo/format";
import { getTimeLocale, type Translate } from "@/i18n";
import { type EtaState, etaPrefix } from "@/navigate/guidance/eta";

/** Faster speeds are shown without decimals. */
const WHOLE_FROM_MPS = 2.5;

export function formatEtaCompact(
  eta: EtaState,
  t: Translate,
): { value: string; unit: string; prefix: string } | null {
  if (eta.kind !== "computed") return null;
  const prefix = etaPrefix(eta.seconds);
  const minutes = prefix ? 1 : Math.round(eta.seconds / 60);
  return minutes < 60
    ? { value: String(minutes), unit: t("units.min"), prefix }
    : { value: String(Math.round(minutes / 60)), unit: t("units.hr"), prefix };
}

/** The clock time of arrival, with the half of the day apart where the clock has halves. */
export function formatArrivalClock(
  eta: EtaState,
  locale = getTimeLocale(),
): { value: string; suffix: string } | null {
  if (eta.kind !== "computed") return null;
  const text = new Date(eta.arrivesAtMs).toLocaleTimeString(locale, {
    hour: "numeric",
    minute: "2-digit",
  });
  const [, value = text, suffix = ""] = /^(.*\S)\s+(\S+)$/.exec(text) ?? [];
  // A Korean clock tells the half of the day first.
  return /\d/.test(value) ? { value, suffix } : { value: suffix, suffix: value };
}

export function formatSpeed(speedMps: number, factor: number): string {
  if (speedMps === 0) return "0";
  return speedMps < WHOLE_FROM_MPS
    ? formatOneDecimal(speedMps * factor)
    : formatWhole(speedMps * factor);
}
