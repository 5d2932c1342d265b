import * as v from "valibot";
import { reasonOf } from "@/lib/reasonOf";
import { serialPasses } from "@/lib/serialPasses";
import { createSerialQueue } from "@/lib/serialQueue";
import { onAppStateChange } from "@/platform/appState";
import { secureTexts } from "@/platform/secureTexts";
import { requestMint, requestNode } from "./request";

/*
 * What somebody takes back from the cloud goes at once, or when there is a network again, also after a
 * restart. They may have signed out by then, so it waits together with their refresh token.
 */
const WAITING = "pellmora.cloud.removals";
const RETRY_MS = 60_000;

const waitingSchema = v.array(v.object({ path: v.string(), refreshToken: v.string() }));
type Removal = v.InferOutput<typeof waitingSchema>[number];

async function waiting(): Promise<Removal[]> {
  const text = await secureTexts.getItem(WAITING);
  try {
    return text === null ? [] : v.parse(waitingSchema, JSON.parse(text));
  } catch {
    // Nobody could ever leave or join again if this were in the way.
    console.warn("[cloud] what waited for its removal can't be read");
    return [];
  }
}

const enqueueChange = createSerialQueue();
/** Changes follow one another: each builds on what the one before has written. */
const changeWaiting = (change: (removals: Removal[]) => Removal[]): Promise<void> =>
  enqueueChange(async () => {
    const before = await waiting();
    const removals = change(before);
    if (removals.length > 0) await secureTexts.setItem(WAITING, JSON.stringify(removals));
    else if (before.length > 0) await secureTexts.removeItem(WAITING);
  });

/** Another attempt would get the same answer. */
const isFinal = (status: number) =>
  status >= 400 && status < 500 && status !== 408 && status !== 429;

/** False when it has to be tried again. */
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

const placeOf = ({ path }: Removal) => path.split("/", 2).join("/");

let retry: ReturnType<typeof setTimeout> | undefined;
/** The removal under way. */
let current: { path: string; isOver: Promise<unknown> } | null = null;

const removeWaiting = serialPasses(async () => {
  clearTimeout(retry);
  // What comes after one that failed in the same place waits for it: a member's position could come back.
  const blocked = new Set<string>();
  for (;;) {
    // Read anew each time: one that nobody wants any more must not be begun.
    const next = (await waiting()).find((removal) => !blocked.has(placeOf(removal)));
    if (!next) break;
    const removal = remove(next);
    current = { path: next.path, isOver: removal };
    if (await removal) await changeWaiting((now) => now.filter(({ path }) => path !== next.path));
    else blocked.add(placeOf(next));
    current = null;
  }
  if (blocked.size > 0) retry = setTimeout(tryRemovals, RETRY_MS);
});

function tryRemovals(): void {
  removeWaiting().catch((error: unknown) =>
    console.warn("[cloud] removal failed:", reasonOf(error)),
  );
}

/** Resolves as soon as the wish is kept: the cloud may hear of it much later. */
export async function removeFromCloud(
  paths: readonly string[],
  refreshToken: string,
): Promise<void> {
  const wanted = paths.map((path) => ({ path, refreshToken }));
  try {
    await changeWaiting((removals) => [
      ...removals.filter(({ path }) => !paths.includes(path)),
      ...wanted,
    ]);
  } catch (error) {
    console.warn("[cloud] a removal can't be kept for later:", reasonOf(error));
    for (const removal of wanted) await remove(removal);
    return;
  }
  tryRemovals();
}

/** Before something is written where a removal may still be on its way: none comes after this. */
export async function endRemovals(paths: readonly string[]): Promise<void> {
  // Where nothing can be kept, nothing waits.
  await changeWaiting((removals) => removals.filter(({ path }) => !paths.includes(path))).catch(
    () => {},
  );
  if (current && paths.includes(current.path)) await current.isOver;
}

/** Resolves once nothing of this account waits any more, after a last try; rejects when something does. */
export async function finishRemovals(uid: string): Promise<void> {
  await removeWaiting();
  const isLeft = (await waiting()).some(({ path }) => path.split("/").includes(uid));
  if (isLeft) throw new Error("The cloud still keeps something");
}

/** Removes what earlier uses of the app have left to do, as soon as the network lets it. */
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
