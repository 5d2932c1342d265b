// The phone's requests and sockets. The clock stands still until the server has answered.
import { parentPort } from "node:worker_threads";
import type { Internet } from "../internet.ts";
import { pauseClock } from "./clock.ts";
import { emitDeviceEvent } from "./events.ts";
import { SharedObject } from "./nativeObjects.ts";

const waiting = new Map<number, (answer: unknown) => void>();
let lastId = 0;

/**
 * Runs a function of `Internet` on the main thread: posts the call with a new id and waits for the
 * message that brings the same id back. Calls may overlap, as each has its own id and its own
 * `resume`.
 */
async function call<Name extends keyof Internet>(
  name: Name,
  ...values: Parameters<Internet[Name]>
) {
  lastId += 1;
  const id = lastId;
  const resume = pauseClock();
  parentPort?.postMessage({ call: { id, name, values } });
  // The promise's callback runs at once, so the id is in `waiting` before any answer can be
  // handled.
  const answer = await new Promise((resolve) => void waiting.set(id, resolve));
  resume();
  return answer as Awaited<ReturnType<Internet[Name]>>;
}

parentPort?.on("message", ({ event, details, id, answer }) => {
  if (event) return emitDeviceEvent(event, details);
  waiting.get(id)?.(answer);
  waiting.delete(id);
});

type Response = Awaited<ReturnType<Internet["request"]>>;

class NativeResponse extends SharedObject {
  /**
   * Set by `NativeRequest.start`; the getters throw if they are read before that.
   */
  answer!: Response;

  get url() {
    return this.answer.url;
  }
  get status() {
    return this.answer.status;
  }
  get _rawHeaders() {
    return this.answer.headers;
  }
  async text() {
    return this.answer.text;
  }
  /**
   * The whole body comes as one piece, because the main thread has read it to its end already.
   */
  async startStreaming() {
    return new TextEncoder().encode(this.answer.text);
  }
}

/** All requests until now, such as "PUT https://example.org/file". */
export const requests: string[] = [];

class NativeRequest extends SharedObject {
  response: NativeResponse;

  constructor(response: NativeResponse) {
    super();
    this.response = response;
  }
  async start(url: string, { method, headers }: RequestInit, body: Uint8Array<ArrayBuffer> | null) {
    // Noted before the call, so a request counts even while its answer is outstanding.
    requests.push(`${method} ${url}`);
    this.response.answer = await call("request", url, { method, headers, body });
  }
  cancel() {}
}

export const expoFetch = { NativeRequest, NativeResponse };

/**
 * React Native passes the id last and `Internet` takes it first. Nobody awaits these calls, but
 * the clock stands still until each has settled.
 */
export const webSockets = {
  connect: (url: string, _protocols: unknown, _options: unknown, id: number) =>
    void call("connect", id, url),
  send: (text: string, id: number) => void call("send", id, text),
  close: (_code: number, _reason: string, id: number) => void call("close", id),
};
