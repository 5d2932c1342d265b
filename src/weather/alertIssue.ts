import type { Translate } from "@/i18n";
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
  const isToday = new Date(endsAt).toDateString() === new Date(now).toDateString();
  return new Date(endsAt).toLocaleTimeString(locale, {
    hour: "numeric",
    minute: "2-digit",
    weekday: isToday ? undefined : "short",
  });
}

/** The first of the alerts in force, which says how many more there are. */
export function alertIssues(
  [alert, ...others]: readonly WeatherAlert[],
  now: number,
  t: Translate,
  locale: string | undefined,
): StatusIssue[] {
  if (!alert) return [];
  const { id, name, severity, expiresAt, detailsURL } = alert;
  const until = expiresAt && t("weatherAlert.until", { time: endText(expiresAt, now, locale) });
  const more = others.length > 0 && t("weatherAlert.more", { count: others.length });
  const message = [name, until, more].filter(Boolean).join(" · ");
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
