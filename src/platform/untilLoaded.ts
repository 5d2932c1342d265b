import { wait } from "@/lib/wait";

const RETRY_MS = 2000;

/** Loads a part of the app's code, retrying until it succeeds: the browser may be offline. */
export async function untilLoaded<Part>(what: string, load: () => Promise<Part>): Promise<Part> {
  for (;;) {
    try {
      return await load();
    } catch (error) {
      console.warn(`[loading] ${what} did not load, trying again`, error);
      await wait(RETRY_MS);
    }
  }
}
