/*
 * Opens the native share sheet and reduces its result to three outcomes; a failed call resolves to
 * "unavailable" instead of rejecting.
 */
import { Share } from "react-native";
import { ignoreSecondTap } from "@/platform/doubleTap";
import type { ShareSheet } from "./types";

export const shareText: ShareSheet["shareText"] = async (message) => {
  ignoreSecondTap();
  try {
    const { action } = await Share.share({ message });
    return action === Share.dismissedAction ? "dismissed" : "shared";
  } catch {
    return "unavailable";
  }
};

export const hasShareSheet: ShareSheet["hasShareSheet"] = () => true;
