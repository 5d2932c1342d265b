import { Worker } from "node:worker_threads";
import type { Answer, Question } from "./worker.ts";

type Open = { question: Question; answer: (answer: Answer) => void };

/** Requests sent to the worker, by id. */
const asked = new Map<number, Open>();
let lastId = 0;

/** Queued requests; the worker gets one at a time. */
const open: Open[] = [];
let isBusy = false;

const pathOf = (url: string) => new URL(url).pathname;

/** Tiles have a lower priority, since a map requests dozens at once. */
const isTile = ({ question }: Open) => /^\/(tiles|terrain)\//.test(pathOf(question.url));

/** Routes run beside other requests, and aren't cached because of the traffic. */
const isRoute = (url: string) => pathOf(url) === "/route";

/** Runs in a worker thread, so that slow tiles don't block other services. */
function startThread(): Worker {
  const thread = new Worker(new URL("./worker.ts", import.meta.url), {
    // About twice what is needed; without a limit the garbage collection starts too late.
    resourceLimits: { maxOldGenerationSizeMb: 450 },
  });
  thread.on("message", (answer: Answer) => {
    const one = asked.get(answer.id)!;
    asked.delete(answer.id);
    one.answer(answer);
    if (isRoute(one.question.url)) return;
    isBusy = false;
    askNext();
  });
  thread.on("error", startAgain);
  return thread;
}
let worker = startThread();

/** Restarts the worker after it ran out of memory, and repeats the other requests. */
function startAgain(error: Error) {
  console.error("The made-up world starts again:", error);
  const lost = [...asked.values()];
  asked.clear();
  isBusy = false;
  worker = startThread();
  for (const one of lost) {
    if (isRoute(one.question.url)) one.answer({ id: one.question.id, status: 503 });
    else open.unshift(one);
  }
  askNext();
}

function askNow(one: Open) {
  asked.set(one.question.id, one);
  worker.postMessage(one.question);
}

function askNext() {
  if (isBusy) return;
  const at = open.findIndex((one) => !isTile(one));
  const [next] = open.splice(Math.max(0, at), 1);
  if (!next) return;
  isBusy = true;
  askNow(next);
}

function ask(url: string, init: RequestInit): Promise<Answer> {
  return new Promise((answer) => {
    const one = { question: { id: ++lastId, url, init }, answer };
    if (isRoute(url)) return askNow(one);
    open.push(one);
    askNext();
  });
}

/** Cached responses, the oldest first. */
const known = new Map<string, Promise<Answer>>();
const ANSWERS_KEPT = 800;

function recall(url: string): Promise<Answer> {
  const answer = known.get(url) ?? ask(url, {});
  known.delete(url);
  known.set(url, answer);
  if (known.size > ANSWERS_KEPT) known.delete(known.keys().next().value!);
  return answer;
}

/** Forwards a request to the worker with the generated world. */
export async function world(request: Request): Promise<Response | null> {
  const { url, method } = request;
  const answer =
    method === "GET" && !request.headers.has("authorization") && !isRoute(url)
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
