/*
 * Wires one in-memory database and one set of accounts into both an HTTP service and a WebSocket
 * endpoint. HTTP requests go to firstAnswer with the list of services, while upgrades under /.ws
 * each get a connection of their own. Both routes share the same database object, so a write over
 * HTTP also reaches the listeners on sockets.
 */
import { readFileSync } from "node:fs";
import type { Server } from "node:http";
import { WebSocketServer } from "ws";
import { firstAnswer, type Service } from "../firstAnswer.ts";
import { serveConnection } from "./database/connection.ts";
import { createDatabase } from "./database/database.ts";
import { databaseRequests } from "./database/rest.ts";
import { parseRules } from "./rules/rules.ts";
import { createAccounts } from "./signIn/accounts.ts";
import { signInService } from "./signIn/service.ts";
import { wakeService } from "./wake.ts";

const RULES = new URL("../../database.rules.json", import.meta.url);

/** Local stand-in for the hosted database, sign-in and wake service. All data is in memory. */
export function createCloud() {
  const accounts = createAccounts();
  // A rules file that can't be read or parsed throws here, before any request is served.
  const database = createDatabase(parseRules(JSON.parse(readFileSync(RULES, "utf8"))));
  const services = [
    signInService(accounts),
    databaseRequests(database, accounts),
    wakeService(database, accounts),
  ];
  const sockets = new WebSocketServer({ noServer: true });

  return {
    database,
    service: ((request) => firstAnswer(services, request)) satisfies Service,

    /** Serves WebSocket connections of the database client too. */
    listenOn(server: Server) {
      server.on("upgrade", (request, stream, head) => {
        // The upgrade listener owns the raw stream, so one for another path must be closed here or
        // it would stay open unanswered.
        if (!request.url?.startsWith("/.ws")) return void stream.destroy();
        sockets.handleUpgrade(request, stream, head, (socket) =>
          serveConnection(socket, request.headers.host ?? "localhost", database, accounts),
        );
      });
    },
  };
}
