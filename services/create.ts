import type { Server } from "node:http";
import { createCloud } from "./cloud/cloud.ts";
import { fonts } from "./fonts/service.ts";
import { geocaches } from "./geocaches/service.ts";
import { searchGate } from "./search/gate.ts";
import { serverOf } from "./server.ts";
import { weather } from "./weather.ts";
import { world } from "./world/world.ts";

/** Creates a server for all services. Each server has its own cloud database and accounts. */
export function createServices(): Server {
  const cloud = createCloud();
  const server = serverOf([fonts, weather, searchGate, geocaches, cloud.service, world]);
  cloud.listenOn(server);
  return server;
}
