import type { Server } from "node:http";

/** Serves a folder on a port, or on any free one for port 0. */
export function serveFolder(name: string, port: number): Promise<Server>;
