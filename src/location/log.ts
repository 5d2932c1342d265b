/** Ends each line during a rally, to tell the logs of two phones apart. */
let deviceTag: string | null = null;
export const setRallyLogTag = (tag: string | null) => {
  deviceTag = tag;
};

const tagged = (parts: unknown[]) => (deviceTag === null ? parts : [...parts, `· ${deviceTag}`]);

/* The log of the location and rally code; the text begins with its area, like "[location]". */
export const rlog = (...parts: unknown[]) => console.info(...tagged(parts));
export const rwarn = (...parts: unknown[]) => console.warn(...tagged(parts));
export const rerror = (...parts: unknown[]) => console.error(...tagged(parts));

/** The time of day, to the second. */
export const atClock = (at: number) => new Date(at).toTimeString().slice(0, 8);
