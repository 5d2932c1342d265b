import { createServer, type IncomingMessage, type Server } from "node:http";
import { firstAnswer, type Service } from "./firstAnswer.ts";

/** The app is served from another port, which is another origin for browsers. */
const CORS = {
  "access-control-allow-origin": "*",
  // "*" doesn't include "authorization".
  "access-control-allow-headers": "*, authorization",
  "access-control-allow-methods": "*",
};

async function answer(services: readonly Service[], request: Request): Promise<Response> {
  if (request.method === "OPTIONS") return new Response(null, { status: 204 });
  const response = await firstAnswer(services, request);
  return response ?? new Response("No local service answers here.", { status: 404 });
}

function toRequest({ url, method, headers }: IncomingMessage, body: Buffer): Request {
  const fields = Object.entries(headers).map(([name, value]) => [name, String(value)]);
  return new Request(new URL(url ?? "/", `http://${headers.host ?? "localhost"}`), {
    method,
    headers: Object.fromEntries(fields),
    body: body.length > 0 ? new Uint8Array(body) : undefined,
  });
}

/** Creates a server for all services. */
export function serverOf(services: readonly Service[]): Server {
  const server = createServer(async (incoming, outgoing) => {
    try {
      const body = Buffer.concat(await incoming.toArray());
      const response = await answer(services, toRequest(incoming, body));
      outgoing.writeHead(response.status, { ...Object.fromEntries(response.headers), ...CORS });
      outgoing.end(Buffer.from(await response.arrayBuffer()));
    } catch (error) {
      console.error(error);
      outgoing.writeHead(500, CORS).end("The local service failed.");
    }
  });
  // Idle connections stay open: closing one could reset a request that is just being sent.
  server.keepAliveTimeout = 0;
  return server;
}
