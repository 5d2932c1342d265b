import { createStore } from "zustand/vanilla";
import { type Json, membersOf } from "./values";

/** A request to the weather service with its raw reply. */
export interface WeatherExchange {
  startedAt: number;
  durationMs: number;
  url: string;
  /** Null without a response. */
  status: number | null;
  body: string | null;
  error: string | null;
}

const MAX_EXCHANGES = 5;
const MAX_BODY_LENGTH = 200_000;

/** The last exchanges since the app started, newest first; for developers. */
const log = createStore<readonly WeatherExchange[]>(() => []);
export const { getState: getWeatherExchanges, subscribe: subscribeWeatherExchanges } = log;

function truncated(body: string): string {
  if (body.length <= MAX_BODY_LENGTH) return body;
  return `${body.slice(0, MAX_BODY_LENGTH)}\n…truncated at ${MAX_BODY_LENGTH} chars`;
}

export function recordWeatherExchange(exchange: WeatherExchange): void {
  const logged = { ...exchange, body: exchange.body === null ? null : truncated(exchange.body) };
  log.setState((before) => [logged, ...before].slice(0, MAX_EXCHANGES), true);
}

export const clearWeatherExchanges = () => log.setState([], true);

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

function row(path: string, present: boolean, value: unknown): FieldReportRow {
  if (!present) return { path, present, value: "absent" };
  return { path, present, value: typeof value === "string" ? value : JSON.stringify(value) };
}

const rows = (parent: string, fields: readonly string[], sent: Json) =>
  fields.map((field) => row(`${parent}.${field}`, Object.hasOwn(sent, field), sent[field]));

/** Lists the fields that the cards need, and whether a reply has them. */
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
    ...rows("current", CURRENT_FIELDS, membersOf(reply["current"])),
    ...rows("hourly[0]", HOUR_FIELDS, membersOf(hours?.[0])),
    row("hourly.length", hours !== null, hours?.length),
  ];
}
