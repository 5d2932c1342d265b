/*
 * Compares a reply body with fixed lists of field names and returns one row for each expected
 * field, in a fixed order. Presence is about the key and not its value, so null is reported as
 * sent.
 */
import { type Json, membersOf } from "@/weather/service/values";

export interface FieldReportRow {
  path: string;
  present: boolean;
  value: string;
}

const CURRENT_FIELDS = [
  "temperatureC",
  "pressureHpa",
  "pressureTrend",
  "uvIndex",
  "humidity",
  "visibilityM",
  "dewPointC",
];
const HOUR_FIELDS = ["temperatureC", "uvIndex", "humidity"];

/**
 * Strings appear without quotes and other values as JSON, so null reads "null".
 */
function row(path: string, present: boolean, value: unknown): FieldReportRow {
  if (!present) return { path, present, value: "absent" };
  return { path, present, value: typeof value === "string" ? value : JSON.stringify(value) };
}

const rows = (parent: string, fields: readonly string[], sent: Json) =>
  fields.map((field) => row(`${parent}.${field}`, Object.hasOwn(sent, field), sent[field]));

/** Lists the fields that the cards need, and whether a reply has them. */
export function reportFields(body: string | null): FieldReportRow[] {
  // No body gives no rows, whereas a body that cannot be parsed gives one row saying so.
  if (!body) return [];
  let reply: Json;
  try {
    reply = membersOf(JSON.parse(body));
  } catch {
    return [{ path: "(body)", present: false, value: "not valid JSON" }];
  }
  // Only the first hour is examined. An empty array still counts as present, with length "0".
  const hours = Array.isArray(reply["hourly"]) ? reply["hourly"] : null;
  return [
    ...rows("current", CURRENT_FIELDS, membersOf(reply["current"])),
    ...rows("hourly[0]", HOUR_FIELDS, membersOf(hours?.[0])),
    row("hourly.length", hours !== null, hours?.length),
  ];
}
