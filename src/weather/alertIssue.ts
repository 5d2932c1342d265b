/*
 * Turns a list of weather alerts into at most one status issue. The first alert supplies the name,
 * severity and link; its end and the number of other alerts are appended to the message.
 */
import type { Translate } from "@/i18n";
import { formatClock } from "@/i18n/relativeTime";
import { openLink } from "@/platform/links";
import type { WeatherAlert } from "@/store/types";
import type { StatusIssue } from "@/ui/status/StatusIssue";

const SEVERITIES = {
  extreme: "critical",
  severe: "critical",
  moderate: "warning",
  minor: "info",
  unknown: "info",
} as const;

/** "16:00", and on another day "Sat 16:00". */
function endText(endsAt: number, now: number, locale: string | undefined): string {
  // Compares calendar days in the device's time zone: at 23:30, an end at 00:30 already gets its
  // weekday.
  const isToday = new Date(endsAt).toDateString() === new Date(now).toDateString();
  return formatClock(endsAt, locale, isToday ? undefined : "short");
}

/** Keeps a piece of a message on one line. */
const unbroken = (piece: string) => piece.replaceAll(" ", "\u00a0");

/** The first alert as a status issue, with its end and the number of further alerts. */
export function alertIssues(
  [alert, ...others]: readonly WeatherAlert[],
  now: number,
  t: Translate,
  locale: string | undefined,
): StatusIssue[] {
  if (!alert) return [];
  const { id, name, severity, expiresAt, detailsURL } = alert;
  const details: string[] = [];
  if (expiresAt) details.push(t("weatherAlert.until", { time: endText(expiresAt, now, locale) }));
  if (others.length > 0) details.push(t("weatherAlert.more", { count: others.length }));
  // The separator can break only after its dot, and the details not at all, so a new line starts
  // with a whole detail and never with a dot. The name itself can still wrap.
  const message = [name, ...details.map(unbroken)].join("\u00a0· ");
  return [
    {
      key: `weatherAlert:${id}`,
      active: true,
      severity: SEVERITIES[severity],
      message,
      pillIcon: "cloud-bolt",
      accessibilityLabel: t("a11y.weatherAlert.banner", { alert: message }),
      onPress: detailsURL ? () => void openLink(detailsURL) : undefined,
    },
  ];
}
