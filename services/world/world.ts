import { Worker } from "node:worker_threads";
import type { Answer, Question } from "./worker.ts";

const waiting = new Map<number, (answer: Answer) => void>();
let lastId = 0;

/** A tile takes a while to make, and other requests don't wait for it. */
const worker = new Worker(new URL("./worker.ts", import.meta.url), {
  // What it needs takes about half of this; without a limit it tidies up too late.
  resourceLimits: { maxOldGenerationSizeMb: 300 },
});
worker.on("message", (answer: Answer) => {
  waiting.get(answer.id)?.(answer);
  waiting.delete(answer.id);
});

function ask(url: string, init: RequestInit): Promise<Answer> {
  const id = ++lastId;
  worker.postMessage({ id, url, init } satisfies Question);
  return new Promise((resolve) => waiting.set(id, resolve));
}

/** The latest answers, the oldest first; they never change. */
const known = new Map<string, Promise<Answer>>();
const ANSWERS_KEPT = 800;

function recall(url: string): Promise<Answer> {
  const answer = known.get(url) ?? ask(url, {});
  known.delete(url);
  known.set(url, answer);
  if (known.size > ANSWERS_KEPT) known.delete(known.keys().next().value!);
  return answer;
}

/** The traffic is another one every hour. */
const isLasting = (url: string) => new URL(url).pathname !== "/route";

/** Leaves a request to the thread that knows the made-up world. */
export async function world(request: Request): Promise<Response | null> {
  const { url, method } = request;
  const answer =
    method === "GET" && !request.headers.has("authorization") && isLasting(url)
      ? await recall(url)
      : await ask(url, {
          method,
          headers: Object.fromEntries(request.headers),
          body: method === "GET" || method === "HEAD" ? undefined : await request.arrayBuffer(),
        });
  if (!answer.status) return null;
  return new Response(answer.body, {
    status: answer.status,
    headers: answer.type ? { "content-type": answer.type } : {},
  });
}
