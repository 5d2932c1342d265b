import type { Network } from "./types";

export type * from "./types";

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
