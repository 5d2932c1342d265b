// Small local stand-ins for the hosted services: the whole app works on one machine, offline.
import { createServer, type IncomingMessage } from "node:http";
import { createCloud } from "./cloud/cloud.ts";
import { firstAnswer } from "./firstAnswer.ts";
import { fonts } from "./fonts/service.ts";
import { searchGate } from "./search/gate.ts";
import { weather } from "./weather.ts";
import { world } from "./world/world.ts";

const cloud = createCloud();
const SERVICES = [fonts, weather, searchGate, cloud.service, world];
const PORT = Number(process.env.SERVICES_PORT ?? 8090);

/** The app's page comes from another port, which a browser takes for another site. */
const CORS = {
  "access-control-allow-origin": "*",
  // The star leaves this one out.
  "access-control-allow-headers": "*, authorization",
  "access-control-allow-methods": "*",
};

async function answer(request: Request): Promise<Response> {
  if (request.method === "OPTIONS") return new Response(null, { status: 204 });
  const response = await firstAnswer(SERVICES, request);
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

const server = createServer(async (incoming, outgoing) => {
  try {
    const body = Buffer.concat(await incoming.toArray());
    const response = await answer(toRequest(incoming, body));
    outgoing.writeHead(response.status, { ...Object.fromEntries(response.headers), ...CORS });
    outgoing.end(Buffer.from(await response.arrayBuffer()));
  } catch (error) {
    console.error(error);
    outgoing.writeHead(500, CORS).end("The local service failed.");
  }
});

cloud.listenOn(server);
server.listen(PORT, () => console.log(`Local services: http://localhost:${PORT}`));
