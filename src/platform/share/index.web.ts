import type { ShareSheet } from "./types";

export const shareText: ShareSheet["shareText"] = async (message) => {
  if (typeof navigator.share !== "function") return "unavailable";
  try {
    await navigator.share({ text: message });
    return "shared";
  } catch (error) {
    return error instanceof DOMException && error.name === "AbortError"
      ? "dismissed"
      : "unavailable";
  }
};
