import { tryRequestReview } from "@/platform/review";
import { useAppStore } from "@/store/appStore";

/** Delay, so that the closing sheet's animation can finish. */
const REVIEW_DELAY_MS = 800;

/** Asks for a store review, once per installation. */
export function askForReview(): void {
  const { hasRequestedReview, setHasRequestedReview } = useAppStore.getState();
  if (hasRequestedReview) return;
  setHasRequestedReview(true);
  setTimeout(() => void tryRequestReview(), REVIEW_DELAY_MS);
}
