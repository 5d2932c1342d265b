import { storage } from "@/platform/storage";
import type { Entry } from "@/platform/storage/types";
import { ALL_ENTRIES, MAIN_KEY } from "./entries";

/** Where a text goes that could not be read whole, so that nothing is written over it. */
const DAMAGED_KEY = `${MAIN_KEY}.damaged`;

const FIRST_TRIES_MS = [0, 200, 800];
const LATER_TRIES_MS = [2000, 5000, 15_000];
/** Much for a slow phone with many walks, and as long as anybody looks at an empty screen. */
const PATIENCE_MS = 10_000;

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

export const readAll = () => storage.read(ALL_ENTRIES);

async function readInAFewTries(): Promise<Entry[]> {
  let failure: unknown;
  for (const delayMs of FIRST_TRIES_MS) {
    if (delayMs > 0) await wait(delayMs);
    try {
      return await readAll();
    } catch (error) {
      failure = error;
    }
  }
  throw failure;
}

/** Rejects when there is no answer soon: the app then opens without. */
export function readSoon(): Promise<Entry[]> {
  const tooLate = wait(PATIENCE_MS).then(() => Promise.reject(new Error("No answer")));
  return Promise.race([readInAFewTries(), tooLate]);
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
    const [earlier] = await storage.read([[DAMAGED_KEY, DAMAGED_KEY]]);
    if (earlier?.[1] === text) return;
    const key = earlier ? `${DAMAGED_KEY}.${Date.now()}` : DAMAGED_KEY;
    await storage.write({ put: [[key, text]] });
  });
}
