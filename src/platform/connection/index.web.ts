import { onAppStateChange } from "@/platform/appState";
import type { Network } from "./types";

export type * from "./types";

/**
 * Safari refuses a page's requests for about a second after it is shown again, and doesn't report when they work. So the
 * page gets an `online` event after this time.
 */
const ONLINE_AFTER_RETURN_MS = 2000;

onAppStateChange((appState) => {
  if (appState !== "active") return;
  setTimeout(() => window.dispatchEvent(new Event("online")), ONLINE_AFTER_RETURN_MS);
});

/** Network Information API of mobile browsers; TypeScript has no types for it. */
interface BrowserNetwork {
  connection?: { type?: string };
}

export const readConnection: Network["readConnection"] = async () => {
  if (!navigator.onLine) return { type: "none", isInternetReachable: false };
  const type = (navigator as BrowserNetwork).connection?.type;
  const known = ({ wifi: "wifi", cellular: "cell" } as const)[type ?? ""];
  return { type: known ?? "other", isInternetReachable: true };
};

export const onReconnect: Network["onReconnect"] = (listener) => {
  const own = () => listener();
  window.addEventListener("online", own);
  return () => window.removeEventListener("online", own);
};
