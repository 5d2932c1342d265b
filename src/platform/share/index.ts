import { Share } from "react-native";

export type ShareOutcome = "shared" | "dismissed" | "unavailable";

/** Hands a text to the system's share sheet. */
export async function shareText(message: string): Promise<ShareOutcome> {
  try {
    const { action } = await Share.share({ message });
    return action === Share.dismissedAction ? "dismissed" : "shared";
  } catch {
    return "unavailable";
  }
}
