import { atClock } from "@/location/log";

/** Tells the lines of two phones apart where they are read side by side. */
let tag = "";

export function setRallyLogTag(whose: string | null): void {
  tag = whose ?? "";
}

const head = () => (tag ? `${atClock(Date.now())} ${tag}` : atClock(Date.now()));

export const rlog = (...parts: unknown[]) => console.log(head(), ...parts);
export const rwarn = (...parts: unknown[]) => console.warn(head(), ...parts);
export const rerror = (...parts: unknown[]) => console.error(head(), ...parts);
