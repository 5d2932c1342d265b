export type ShareOutcome = "shared" | "dismissed" | "unavailable";

/** Hands a text to the system's share sheet; many desktop browsers have none. */
export async function shareText(message: string): Promise<ShareOutcome> {
  if (typeof navigator.share !== "function") return "unavailable";
  try {
    await navigator.share({ text: message });
    return "shared";
  } catch (error) {
    return error instanceof DOMException && error.name === "AbortError"
      ? "dismissed"
      : "unavailable";
  }
}
