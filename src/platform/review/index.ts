import * as StoreReview from "expo-store-review";

/** Asks the store for its review prompt; it may show nothing, and the app can't tell. */
export async function tryRequestReview(): Promise<void> {
  try {
    const available = await StoreReview.isAvailableAsync();
    const hasAction = await StoreReview.hasAction();
    console.log("[review]", { available, hasAction });
    if (!available || !hasAction) return;
    await StoreReview.requestReview();
    console.log("[review] requested");
  } catch (error) {
    console.warn("[review]", error);
  }
}
