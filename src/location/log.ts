/** Lines of the location and rally code; the text begins with its tag, like "[location]". */
export function rlog(message: string, ...values: unknown[]): void {
  console.info(message, ...values);
}

export function rwarn(message: string, ...values: unknown[]): void {
  console.warn(message, ...values);
}

/** The time of day, to the second, that lines for developers begin with. */
export const atClock = (at: number) => new Date(at).toTimeString().slice(0, 8);
