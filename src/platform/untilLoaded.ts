const RETRY_MS = 2000;

/** Loads a part of the app's code; a browser may be without a network just now. */
export async function untilLoaded<Part>(what: string, load: () => Promise<Part>): Promise<Part> {
  for (;;) {
    try {
      return await load();
    } catch (error) {
      console.warn(`[loading] ${what} did not load, trying again`, error);
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
    }
  }
}
