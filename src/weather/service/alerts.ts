/*
 * Turns untyped alert data into WeatherAlert objects, then filters and orders them for display.
 */
import { isTime } from "@/store/places";
import type { WeatherAlert } from "@/store/types";
import { membersOf, text, webLink } from "./values";

/**
 * The order is the rank, lowest first; compareAlerts relies on it.
 */
const SEVERITIES = ["unknown", "minor", "moderate", "severe", "extreme"] as const;

function toAlertSeverity(value: unknown): WeatherAlert["severity"] {
  return SEVERITIES.find((severity) => severity === text(value)?.toLowerCase()) ?? "unknown";
}

/** Null without an id or a name. */
export function parseAlert(value: unknown): WeatherAlert | null {
  const { id, name, severity, source, expiresAt, detailsURL } = membersOf(value);
  const title = text(name)?.trim();
  // Trimming comes first, so a name of nothing but spaces is rejected too.
  if (!text(id) || !title) return null;
  return {
    id: id as string,
    name: title,
    severity: toAlertSeverity(severity),
    source: text(source),
    expiresAt: isTime(expiresAt) ? expiresAt : null,
    detailsURL: webLink(detailsURL),
  };
}

/** Sorts by severity, then by the end, earliest first. */
export function compareAlerts(a: WeatherAlert, b: WeatherAlert): number {
  const rank = SEVERITIES.indexOf(b.severity) - SEVERITIES.indexOf(a.severity);
  // Returning early for equal ends also avoids Infinity − Infinity, which is NaN, when neither
  // alert has one.
  if (rank !== 0 || a.expiresAt === b.expiresAt) return rank;
  return (a.expiresAt ?? Infinity) - (b.expiresAt ?? Infinity);
}

/** Alerts that haven't ended, in the order of `compareAlerts`. */
export function activeAlerts(
  alerts: readonly WeatherAlert[] = [],
  now = Date.now(),
): WeatherAlert[] {
  // Without an end an alert stays active. The filter makes a new array, so sorting leaves the
  // caller's order alone.
  return alerts.filter(({ expiresAt }) => (expiresAt ?? Infinity) > now).sort(compareAlerts);
}
