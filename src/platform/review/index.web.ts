/** Browsers have no in-app review. */
export async function tryRequestReview(): Promise<void> {
  console.log("[review]", { available: false, hasAction: false });
}
