import { createStore } from "zustand/vanilla";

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
