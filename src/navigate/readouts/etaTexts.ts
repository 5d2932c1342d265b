import { formatOneDecimal, formatWhole } from "@/geo/format";
import { i18n, type Translate } from "@/i18n";
import { formatClock } from "@/i18n/relativeTime";
import { type EtaState, etaPrefix } from "@/navigate/guidance/eta";
import { fixtureTimeLocale } from "@/store/screenshotMode";

/** Faster speeds are shown without decimals. */
const WHOLE_FROM_MPS = 2.5;

export function formatEtaCompact(
  eta: EtaState,
  t: Translate = i18n.t,
): { value: string; unit: string; prefix: string } | null {
  if (eta.kind !== "computed") return null;
  const prefix = etaPrefix(eta.seconds);
  const minutes = prefix ? 1 : Math.round(eta.seconds / 60);
  return minutes < 60
    ? { value: String(minutes), unit: t("units.min"), prefix }
    : { value: String(Math.round(minutes / 60)), unit: t("units.hr"), prefix };
}

/** A time, from its first digit to its last, and what stands before and after it: "10:15 PM", "下午10:15". */
const CLOCK = /^(.*?)(\p{Nd}.*\p{Nd})(.*)$/u;

/** The clock time of arrival; `suffix` is "AM" or "PM", or empty on a 24-hour clock. */
export function formatArrivalClock(
  eta: EtaState,
  nowMs: number,
  locale = fixtureTimeLocale(),
): { value: string; suffix: string } | null {
  if (eta.kind !== "computed") return null;
  const text = formatClock(nowMs + eta.seconds * 1000, locale);
  const [, before = "", value = text, after = ""] = CLOCK.exec(text) ?? [];
  return { value, suffix: (before + after).trim() };
}

export function formatSpeed(speedMps: number, factor: number): string {
  if (speedMps === 0) return "0";
  return speedMps < WHOLE_FROM_MPS
    ? formatOneDecimal(speedMps * factor)
    : formatWhole(speedMps * factor);
}
