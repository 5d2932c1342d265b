import * as v from "valibot";
import { reasonOf } from "@/lib/reasonOf";
import { serialPasses } from "@/lib/serialPasses";
import { createSerialQueue } from "@/lib/serialQueue";
import { onAppStateChange } from "@/platform/appState";
import { secureTexts } from "@/platform/secureTexts";
import { requestMint, requestNode } from "./request";

/*
 * Removals from the database that must happen even if there is no network now: they are stored, together
 * with the refresh token of the user, who may have signed out by then.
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
    // Throwing here would block every later leave and join.
    console.warn("[cloud] what waited for its removal can't be read");
    return [];
  }
}

const enqueueChange = createSerialQueue();
/** Serialized: each change reads what the one before has written. */
const changeWaiting = (change: (removals: Removal[]) => Removal[]): Promise<void> =>
  enqueueChange(async () => {
    const before = await waiting();
    const removals = change(before);
    if (removals.length > 0) await secureTexts.setItem(WAITING, JSON.stringify(removals));
    else if (before.length > 0) await secureTexts.removeItem(WAITING);
  });

/** Whether another attempt would get the same answer. */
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
/** The removal in flight. */
let current: { path: string; isOver: Promise<unknown> } | null = null;

const removeWaiting = serialPasses(async () => {
  clearTimeout(retry);
  // After a failure the later removals of the same rally wait: a position could come back while the
  // membership still exists.
  const blocked = new Set<string>();
  for (;;) {
    // Read again each time, since `endRemovals` may have taken some out.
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

/** Resolves as soon as the removals are stored; they may happen much later. */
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

/** Cancels removals before a new write to the same paths. */
export async function endRemovals(paths: readonly string[]): Promise<void> {
  // Without storage there are no waiting removals.
  await changeWaiting((removals) => removals.filter(({ path }) => !paths.includes(path))).catch(
    () => {},
  );
  if (current && paths.includes(current.path)) await current.isOver;
}

/** Tries all removals now. Rejects if some of this user are left. */
export async function finishRemovals(uid: string): Promise<void> {
  await removeWaiting();
  const isLeft = (await waiting()).some(({ path }) => path.split("/").includes(uid));
  if (isLeft) throw new Error("The cloud still keeps something");
}

/** Retries stored removals at the start and whenever the app comes to the foreground. */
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
