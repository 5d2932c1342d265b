import { tryRequestReview } from "@/platform/review";
import { useAppStore } from "@/store/appStore";

/** What the user has just done comes to rest first. */
const REVIEW_DELAY_MS = 800;

/** Asks for a review of the app, once for each installation. */
export function askForReview(): void {
  const { hasRequestedReview, setHasRequestedReview } = useAppStore.getState();
  if (hasRequestedReview) return;
  setHasRequestedReview(true);
  setTimeout(() => void tryRequestReview(), REVIEW_DELAY_MS);
}
