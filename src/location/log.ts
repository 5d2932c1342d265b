/** Lines of the location and rally code; the text begins with its tag, like "[location]". */
export function rlog(message: string, ...values: unknown[]): void {
  console.info(message, ...values);
}

export function rwarn(message: string, ...values: unknown[]): void {
  console.warn(message, ...values);
}
