import * as v from "valibot";
import { serialPasses } from "@/location/background/serialPasses";
import { onAppStateChange } from "@/platform/appState";
import { secureTexts } from "@/platform/secureTexts";
import { reasonOf } from "./reasonOf";
import { mintIdToken, RefusedError, removeNode } from "./rest";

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

/** Changes follow one another: each builds on what the one before has written. */
let changes: Promise<unknown> = Promise.resolve();
function changeWaiting(change: (removals: Removal[]) => Removal[]): Promise<void> {
  const done = changes.then(async () => {
    const removals = change(await waiting());
    if (removals.length > 0) await secureTexts.setItem(WAITING, JSON.stringify(removals));
    else await secureTexts.removeItem(WAITING);
  });
  changes = done.catch(() => {});
  return done;
}

/** False when it has to be tried again. */
async function remove({ path, refreshToken }: Removal): Promise<boolean> {
  const what = path.split("/")[0];
  try {
    await removeNode(path, await mintIdToken(refreshToken));
    console.log(`[cloud] removed from ${what}`);
    return true;
  } catch (error) {
    console.warn(`[cloud] removal from ${what} failed:`, reasonOf(error));
    return error instanceof RefusedError && error.isFinal;
  }
}

let retry: ReturnType<typeof setTimeout> | undefined;

const removeWaiting = serialPasses(async () => {
  clearTimeout(retry);
  const done = new Set<string>();
  const removals = await waiting();
  // What comes after one that failed in the same place waits for it: a member's position could come back.
  const blocked = new Set<string>();
  for (const removal of removals) {
    const place = removal.path.split("/", 2).join("/");
    if (blocked.has(place)) continue;
    if (await remove(removal)) done.add(removal.path);
    else blocked.add(place);
  }
  if (done.size > 0) {
    await changeWaiting((now) => now.filter(({ path }) => !done.has(path)));
  }
  if (done.size < removals.length) retry = setTimeout(tryRemovals, RETRY_MS);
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
  await changeWaiting((removals) => [
    ...removals.filter(({ path }) => !paths.includes(path)),
    ...paths.map((path) => ({ path, refreshToken })),
  ]);
  tryRemovals();
}

/** Before something is written where a removal may still be on its way: none comes after this. */
export async function endRemovals(paths: readonly string[]): Promise<void> {
  await changeWaiting((removals) => removals.filter(({ path }) => !paths.includes(path)));
  // One that has begun ends first.
  await removeWaiting().catch(() => {});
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
