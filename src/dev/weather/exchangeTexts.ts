/*
 * Writes exchanges as plain text: a head with the worker's address and the count, then one block
 * for each exchange with a blank line between blocks. The field lines come from `reportFields`, as
 * on the cards.
 */
import { WEATHER_API_URL } from "@/platform/buildSettings";
import type { WeatherExchange } from "@/weather/service/exchanges";
import { reportFields } from "./reportFields";

export const WORKER_LINE = `worker: ${WEATHER_API_URL}`;

function exchangeText({
  startedAt,
  durationMs,
  url,
  status,
  body,
  error,
}: WeatherExchange): string {
  const fields = reportFields(body).map(
    ({ path, present, value }) => `  ${present ? "+" : "-"} ${path} = ${value}`,
  );
  // An empty body and a null one both list "(no body)" under the fields, but only null reads
  // "(none)" at the end, since `??` lets an empty string through.
  return [
    `--- ${new Date(startedAt).toISOString()} (${durationMs} ms)`,
    `GET ${url}`,
    `status: ${status ?? "(no response)"}`,
    ...(error ? [`error: ${error}`] : []),
    "fields:",
    ...(fields.length > 0 ? fields : ["  (no body)"]),
    "body:",
    body ?? "(none)",
  ].join("\n");
}

/** The screen's content as text, to copy. */
export function exchangesText(exchanges: readonly WeatherExchange[]): string {
  const head = `${WORKER_LINE}\nexchanges: ${exchanges.length}\n`;
  return head + exchanges.map(exchangeText).join("\n\n");
}
