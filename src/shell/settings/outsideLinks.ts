import { APP_PACKAGE } from "@/platform/appInfo";
import { COMMUNITY_URL, STORE_URL } from "@/platform/buildSettings";
import { openInApp } from "@/platform/links";

/** Opens the app's page in the phone's store app, or else on the web. */
export async function openStoreReviewPage(): Promise<void> {
  if (!STORE_URL) return;
  const isOpen = await openInApp(`market://details?id=${APP_PACKAGE}`, STORE_URL);
  if (!isOpen) console.warn("[settings] openStoreReviewPage failed:", STORE_URL);
}

/** Opens the invitation to the community in the Discord app, or else on the web. */
export async function openDiscord(): Promise<void> {
  if (!COMMUNITY_URL) return;
  const isOpen = await openInApp(COMMUNITY_URL.replace(/^https?:/, "discord:"), COMMUNITY_URL);
  if (!isOpen) console.warn("[discord] openDiscord failed:", COMMUNITY_URL);
}
