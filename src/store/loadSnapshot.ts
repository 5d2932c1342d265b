import { storage } from "@/platform/storage";

export const SNAPSHOT_KEY = "pellmora-store";
/** Where a text goes that could not be read whole, so that nothing is written over it. */
const DAMAGED_KEY = "pellmora-store.damaged";

const FIRST_TRIES_MS = [0, 200, 800];
const LATER_TRIES_MS = [2000, 5000, 15_000];

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Tries a few times within a second; rejects with the last failure. */
export async function readSoon(): Promise<string | null> {
  let failure: unknown;
  for (const delayMs of FIRST_TRIES_MS) {
    if (delayMs > 0) await wait(delayMs);
    try {
      return await storage.getItem(SNAPSHOT_KEY);
    } catch (error) {
      failure = error;
    }
  }
  throw failure;
}

/** The app is open meanwhile, and writes nothing. */
export async function tryUntilDone<T>(operation: () => Promise<T>): Promise<T> {
  for (let tries = 0; ; tries++) {
    try {
      return await operation();
    } catch (error) {
      console.warn("[store] storage failed, trying again", error);
      await wait(LATER_TRIES_MS[Math.min(tries, LATER_TRIES_MS.length - 1)]!);
    }
  }
}

/** Keeps an unusable text; an earlier one stays as well. */
export async function setAside(text: string): Promise<void> {
  await tryUntilDone(async () => {
    const earlier = await storage.getItem(DAMAGED_KEY);
    if (earlier === text) return;
    const key = earlier === null ? DAMAGED_KEY : `${DAMAGED_KEY}.${Date.now()}`;
    await storage.setItem(key, text);
  });
}
