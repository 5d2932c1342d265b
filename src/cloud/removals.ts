import * as v from "valibot";
import { reasonOf } from "@/lib/reasonOf";
import { serialPasses } from "@/lib/serialPasses";
import { createSerialQueue } from "@/lib/serialQueue";
import { onAppStateChange } from "@/platform/appState";
import { secureTexts } from "@/platform/secureTexts";
import { requestMint, requestNode } from "./request";

/*
 * Queue of removals from the database, stored so that they happen even if there is no network now. Each
 * has the refresh token of its user, who may have signed out by then.
 */
const STORAGE_KEY = "pellmora.cloud.removals";
const RETRY_DELAY_MS = 60_000;

const queueSchema = v.array(v.object({ path: v.string(), refreshToken: v.string() }));
type Removal = v.InferOutput<typeof queueSchema>[number];

async function readQueue(): Promise<Removal[]> {
  const text = await secureTexts.getItem(STORAGE_KEY);
  try {
    return text === null ? [] : v.parse(queueSchema, JSON.parse(text));
  } catch {
    // Throwing here would block every later leave and join.
    console.warn("[cloud] the queue of removals can't be read");
    return [];
  }
}

const enqueueChange = createSerialQueue();
/** Runs one change after the other, since each reads what the previous one has written. */
const changeQueue = (change: (removals: Removal[]) => Removal[]): Promise<void> =>
  enqueueChange(async () => {
    const before = await readQueue();
    const removals = change(before);
    if (removals.length > 0) await secureTexts.setItem(STORAGE_KEY, JSON.stringify(removals));
    else if (before.length > 0) await secureTexts.removeItem(STORAGE_KEY);
  });

/** Whether a retry would get the same answer. */
const isFinal = (status: number) =>
  status >= 400 && status < 500 && status !== 408 && status !== 429;

/** Returns false if it has to be retried. */
async function remove({ path, refreshToken }: Removal): Promise<boolean> {
  const what = path.split("/")[0];
  const mint = await requestMint(refreshToken);
  const { status } = mint.minted
    ? await requestNode(path, mint.minted.id_token, { method: "DELETE" })
    : mint;
  const isDone = status >= 200 && status < 300;
  if (isDone) console.log(`[cloud] removed from ${what}`);
  else console.warn(`[cloud] removal from ${what} failed:`, status);
  return isDone || isFinal(status);
}

const rallyOf = ({ path }: Removal) => path.split("/", 2).join("/");

let retry: ReturnType<typeof setTimeout> | undefined;
/** The removal in flight. */
let current: { path: string; done: Promise<unknown> } | null = null;

const processQueue = serialPasses(async () => {
  clearTimeout(retry);
  // After a failure the other removals in the same rally wait too: while the membership exists, a removed
  // position could be written again.
  const blocked = new Set<string>();
  for (;;) {
    // Read each time, since `endRemovals` may have cancelled some.
    const next = (await readQueue()).find((removal) => !blocked.has(rallyOf(removal)));
    if (!next) break;
    const removal = remove(next);
    current = { path: next.path, done: removal };
    if (await removal) await changeQueue((now) => now.filter(({ path }) => path !== next.path));
    else blocked.add(rallyOf(next));
    current = null;
  }
  if (blocked.size > 0) retry = setTimeout(tryRemovals, RETRY_DELAY_MS);
});

function tryRemovals(): void {
  processQueue().catch((error: unknown) =>
    console.warn("[cloud] removal failed:", reasonOf(error)),
  );
}

/** Removes nodes from the database. Resolves when the removals are stored; they may happen much later. */
export async function removeFromCloud(
  paths: readonly string[],
  refreshToken: string,
): Promise<void> {
  const wanted = paths.map((path) => ({ path, refreshToken }));
  try {
    await changeQueue((removals) => [
      ...removals.filter(({ path }) => !paths.includes(path)),
      ...wanted,
    ]);
  } catch (error) {
    console.warn("[cloud] removals can't be stored:", reasonOf(error));
    for (const removal of wanted) await remove(removal);
    return;
  }
  tryRemovals();
}

/** Cancels pending removals. To be called before a new write to the same paths. */
export async function endRemovals(paths: readonly string[]): Promise<void> {
  // If storage fails, there are no pending removals.
  await changeQueue((removals) => removals.filter(({ path }) => !paths.includes(path))).catch(
    () => {},
  );
  if (current && paths.includes(current.path)) await current.done;
}

/** Retries all removals now. Rejects if some of this user still fail. */
export async function finishRemovals(uid: string): Promise<void> {
  await processQueue();
  const isLeft = (await readQueue()).some(({ path }) => path.split("/").includes(uid));
  if (isLeft) throw new Error("Some records are not removed");
}

/** Processes the queue now and whenever the app comes to the foreground. */
export function startRemovals(): () => void {
  tryRemovals();
  const stop = onAppStateChange((state) => {
    if (state === "active") tryRemovals();
  });
  return () => {
    stop();
    clearTimeout(retry);
  };
}
