import type { Connection, Network } from "./types";

export type * from "./types";

export const network: { connection: Connection | null } = { connection: null };

export const readConnection: Network["readConnection"] = async () => network.connection;

export const onReconnect: Network["onReconnect"] = () => () => {};
