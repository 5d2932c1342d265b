/** Reviews belong to the phone's store. */
export async function tryRequestReview(): Promise<void> {
  console.log("[review]", { available: false, hasAction: false });
}
