import { parentPort } from "node:worker_threads";
import { elevation } from "../elevation.ts";
import { firstAnswer } from "../firstAnswer.ts";
import { routes } from "../routes/service.ts";
import { placeNames } from "../search/placeNames.ts";
import { placeSearch } from "../search/placeSearch.ts";
import { terrain, tiles } from "../tiles/service.ts";

/**
 * The services that need the generated world. Only this thread loads it, since it needs much
 * memory.
 */
const SERVICES = [tiles, terrain, elevation, placeSearch, placeNames, routes];

export type Question = { id: number; url: string; init: RequestInit };

/** Without a status if no service handles the address. */
export type Answer = { id: number; status?: number; type?: string; body?: ArrayBuffer };

parentPort?.on("message", async ({ id, url, init }: Question) => {
  const response = await firstAnswer(SERVICES, new Request(url, init)).catch((error: unknown) => {
    console.error(error);
    return new Response("The local service failed.", { status: 500 });
  });
  const answer: Answer = { id };
  if (response) {
    answer.status = response.status;
    answer.type = response.headers.get("content-type") ?? undefined;
    answer.body = await response.arrayBuffer();
  }
  parentPort?.postMessage(answer);
});
