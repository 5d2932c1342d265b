import type { Connection, Network } from "./types";

export type * from "./types";

export const network: { connection: Connection | null } = { connection: null };

export const readConnection: Network["readConnection"] = async () => network.connection;

const listeners = new Set<() => void>();

export const onReconnect: Network["onReconnect"] = (listener) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** For tests: the phone is online again. */
export function reconnect(): void {
  for (const listener of listeners) listener();
}
