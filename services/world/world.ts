import { Worker } from "node:worker_threads";
import type { Answer, Question } from "./worker.ts";

type Open = { question: Question; answer: (answer: Answer) => void };

/** Those that the thread has not been asked yet: it gets one at a time. */
const open: Open[] = [];
let asked: Open | undefined;

/** A map asks for dozens of them at once. */
const isTile = ({ question }: Open) => /^\/(tiles|terrain)\//.test(new URL(question.url).pathname);

/** A tile takes a while to make, and other requests don't wait for it. */
const worker = new Worker(new URL("./worker.ts", import.meta.url), {
  // What it needs takes about half of this; without a limit it tidies up too late.
  resourceLimits: { maxOldGenerationSizeMb: 300 },
});
worker.on("message", (answer: Answer) => {
  asked?.answer(answer);
  asked = undefined;
  askNext();
});

function askNext() {
  if (asked) return;
  const at = open.findIndex((one) => !isTile(one));
  [asked] = open.splice(Math.max(0, at), 1);
  if (asked) worker.postMessage(asked.question);
}

function ask(url: string, init: RequestInit): Promise<Answer> {
  return new Promise((answer) => {
    open.push({ question: { url, init }, answer });
    askNext();
  });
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
