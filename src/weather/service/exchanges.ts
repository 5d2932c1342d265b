import { createStore } from "zustand/vanilla";
import { type Json, membersOf } from "./values";

/** A request to the weather service with its raw reply. */
export interface WeatherExchange {
  startedAt: number;
  durationMs: number;
  url: string;
  /** Null when no answer came. */
  status: number | null;
  body: string | null;
  error: string | null;
}

const KEPT = 5;
const MAX_BODY = 200_000;

/** The latest exchanges of this session, newest first; for developers. */
export const weatherExchanges = createStore<readonly WeatherExchange[]>(() => []);

function cut(body: string): string {
  if (body.length <= MAX_BODY) return body;
  return `${body.slice(0, MAX_BODY)}\n…truncated at ${MAX_BODY} chars`;
}

export function recordWeatherExchange(exchange: WeatherExchange): void {
  const kept = { ...exchange, body: exchange.body === null ? null : cut(exchange.body) };
  weatherExchanges.setState((before) => [kept, ...before].slice(0, KEPT), true);
}

export const clearWeatherExchanges = () => weatherExchanges.setState([], true);

export interface FieldReportRow {
  path: string;
  present: boolean;
  value: string;
}

const OF_CURRENT = [
  "temperatureC",
  "pressureHpa",
  "pressureTrend",
  "uvIndex",
  "humidity",
  "visibilityM",
  "dewPointC",
];
const OF_AN_HOUR = ["temperatureC", "uvIndex", "humidity"];

function row(path: string, present: boolean, value: unknown): FieldReportRow {
  if (!present) return { path, present, value: "absent" };
  return { path, present, value: typeof value === "string" ? value : JSON.stringify(value) };
}

const rows = (of: string, fields: readonly string[], sent: Json) =>
  fields.map((field) => row(`${of}.${field}`, Object.hasOwn(sent, field), sent[field]));

/** Which fields needed by the cards are in a reply. */
export function reportFields(body: string | null): FieldReportRow[] {
  if (!body) return [];
  let reply: Json;
  try {
    reply = membersOf(JSON.parse(body));
  } catch {
    return [{ path: "(body)", present: false, value: "not valid JSON" }];
  }
  const hours = Array.isArray(reply["hourly"]) ? reply["hourly"] : null;
  return [
    ...rows("current", OF_CURRENT, membersOf(reply["current"])),
    ...rows("hourly[0]", OF_AN_HOUR, membersOf(hours?.[0])),
    row("hourly.length", hours !== null, hours?.length),
  ];
}
