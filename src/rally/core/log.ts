/** Tells the lines of two phones apart where they are read side by side. */
let tag = "";

export function setRallyLogTag(whose: string | null): void {
  tag = whose ?? "";
}

/** The time of day, to the second, as every line of the rally's logs has it. */
export const atClock = (at: number) => new Date(at).toTimeString().slice(0, 8);

const head = () => (tag ? `${atClock(Date.now())} ${tag}` : atClock(Date.now()));

export const rlog = (...parts: unknown[]) => console.log(head(), ...parts);
export const rwarn = (...parts: unknown[]) => console.warn(head(), ...parts);
export const rerror = (...parts: unknown[]) => console.error(head(), ...parts);
