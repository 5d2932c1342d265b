/*
 * Shares through the browser's Web Share API, if it has one, and turns its rejections into
 * outcomes.
 */
import { ignoreSecondTap } from "@/platform/doubleTap";
import type { ShareSheet } from "./types";

export const hasShareSheet: ShareSheet["hasShareSheet"] = () =>
  typeof navigator.share === "function";

export const shareText: ShareSheet["shareText"] = async (message) => {
  ignoreSecondTap();
  if (!hasShareSheet()) return "unavailable";
  try {
    await navigator.share({ text: message });
    return "shared";
  } catch (error) {
    // Browsers reject with this error when the user closes the sheet.
    return error instanceof DOMException && error.name === "AbortError"
      ? "dismissed"
      : "unavailable";
  }
};
