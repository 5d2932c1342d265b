// What the phone reaches through its network: local services of its own, so that no other phone or
// journey disturbs it.
import { once } from "node:events";
import type { AddressInfo } from "node:net";
import type { Worker } from "node:worker_threads";
import { WebSocket } from "ws";
import { createServices } from "../services/create.ts";

/** Tells React Native of an event, as its native modules do. */
type Emit = (event: string, details: object) => void;

/** Opens a socket. `settle` resolves once the server has dealt with all that was sent so far. */
function openSocket(url: string, emit: Emit) {
  const socket = new WebSocket(url);
  const waiting: (() => void)[] = [];
  socket.on("open", () => {
    emit("websocketOpen", { protocol: "" });
    socket.ping();
  });
  socket.on("message", (data) => emit("websocketMessage", { type: "text", data: String(data) }));
  // The server answers a ping after all that came before it.
  socket.on("pong", () => waiting.shift()?.());
  socket.on("close", (code, reason) => {
    emit("websocketClosed", { code, reason: String(reason) });
    for (const resolve of waiting.splice(0)) resolve();
  });
  const settle = () =>
    new Promise<void>((resolve) => {
      if (socket.readyState === WebSocket.CLOSED) return resolve();
      waiting.push(resolve);
      if (socket.readyState === WebSocket.OPEN) socket.ping();
    });
  return { socket, settle };
}

/** The functions that a phone can call. Each resolves once the server has answered. */
function createInternet(port: number, emit: Emit) {
  const sockets = new Map<number, ReturnType<typeof openSocket>>();
  /** Nothing leaves this computer. */
  const atServices = (url: string) => url.replace(/\/\/[^/]+/, `//127.0.0.1:${port}`);
  return {
    async request(url: string, init: RequestInit) {
      const response = await fetch(atServices(url), init);
      const text = await response.text();
      return { url, status: response.status, headers: [...response.headers], text };
    },
    connect(id: number, url: string) {
      const opened = openSocket(atServices(url), (event, details) =>
        emit(event, { id, ...details }),
      );
      sockets.set(id, opened);
      return opened.settle();
    },
    send(id: number, text: string) {
      const { socket, settle } = sockets.get(id)!;
      socket.send(text);
      return settle();
    },
    close(id: number) {
      const { socket, settle } = sockets.get(id)!;
      socket.close();
      return settle();
    },
  };
}
export type Internet = ReturnType<typeof createInternet>;

/** A phone's call of one of these functions. */
export interface Call {
  id: number;
  name: keyof Internet;
  values: unknown[];
}

/** Starts local services for a phone and connects it with them. */
export function connect(phone: Worker): void {
  const server = createServices().listen(0, "127.0.0.1");
  const ready = once(server, "listening").then(() => {
    const { port } = server.address() as AddressInfo;
    return createInternet(port, (event, details) => phone.postMessage({ event, details }));
  });
  phone.on("message", async ({ call }: { call?: Call }) => {
    if (!call) return;
    const internet = await ready;
    const answer = await Reflect.apply(internet[call.name], null, call.values);
    phone.postMessage({ id: call.id, answer });
  });
}
