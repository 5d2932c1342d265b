import * as StoreReview from "expo-store-review";

/** Requests the store's in-app review. The store decides whether to show it. */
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
