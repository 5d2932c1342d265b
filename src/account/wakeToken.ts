import * as v from "valibot";
import { serialPasses } from "@/location/background/serialPasses";
import { onAppStateChange } from "@/platform/appState";
import { secureTexts } from "@/platform/secureTexts";
import { storage } from "@/platform/storage";
import { reasonOf } from "./reasonOf";
import { mintIdToken, RefusedError, removeNode } from "./rest";

/*
 * By a record of its push token other phones can wake this one. Whoever signs out takes the record
 * away, and where there is no network that waits: with the person's refresh token, since by then they
 * are signed out.
 */
const MARKER = "pellmora.push.registered";
const WAITING = "pellmora.push.removals";
const RETRY_MS = 60_000;

const recordEntries = { uid: v.string(), installId: v.string() };
const recordSchema = v.object(recordEntries);
const waitingSchema = v.array(v.object({ ...recordEntries, refreshToken: v.string() }));
type Removal = v.InferOutput<typeof waitingSchema>[number];

async function waiting(): Promise<Removal[]> {
  const text = await secureTexts.getItem(WAITING);
  return text === null ? [] : v.parse(waitingSchema, JSON.parse(text));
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
async function removeRecord({ uid, installId, refreshToken }: Removal): Promise<boolean> {
  try {
    await removeNode(`pushTokens/${uid}/${installId}`, await mintIdToken(refreshToken));
    console.log(`[wake] push token removed for install ${installId.slice(0, 4)}`);
    return true;
  } catch (error) {
    console.warn("[wake] push token removal failed:", reasonOf(error));
    return error instanceof RefusedError && error.isFinal;
  }
}

let retry: ReturnType<typeof setTimeout> | undefined;

const removeWaiting = serialPasses(async () => {
  clearTimeout(retry);
  const done = new Set<string>();
  const removals = await waiting();
  for (const removal of removals) {
    if (await removeRecord(removal)) done.add(removal.refreshToken);
  }
  if (done.size > 0) {
    await changeWaiting((now) => now.filter(({ refreshToken }) => !done.has(refreshToken)));
  }
  if (done.size < removals.length) retry = setTimeout(tryRemovals, RETRY_MS);
});

function tryRemovals(): void {
  removeWaiting().catch((error: unknown) =>
    console.warn("[wake] push token removal failed:", reasonOf(error)),
  );
}

/** Removes what an earlier sign-out has left to do, as soon as the network lets it. */
export function startWakeTokenRemoval(): () => void {
  tryRemovals();
  const stop = onAppStateChange((state) => {
    if (state === "active") tryRemovals();
  });
  return () => {
    stop();
    clearTimeout(retry);
  };
}

/** The record is gone already, or soon will be. */
export const forgetWakeToken = () => storage.write({ remove: [[MARKER, MARKER]] });

/** Has this phone's record removed, now or later; resolves before that is done. */
export async function unregisterRallyWakeToken(user: {
  uid: string;
  refreshToken: string;
}): Promise<void> {
  try {
    const marker = await storage.getItem(MARKER);
    if (marker === null) return;
    const record = v.parse(recordSchema, JSON.parse(marker));
    if (record.uid !== user.uid) return;
    await changeWaiting((removals) => [
      ...removals,
      { ...record, refreshToken: user.refreshToken },
    ]);
    await forgetWakeToken();
    tryRemovals();
  } catch (error) {
    console.warn("[wake] push token removal failed:", reasonOf(error));
  }
}
