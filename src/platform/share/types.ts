export type ShareOutcome = "shared" | "dismissed" | "unavailable";

export interface ShareSheet {
  hasShareSheet: () => boolean;
  /** Hands a text to the system's share sheet; many desktop browsers have none. */
  shareText: (message: string) => Promise<ShareOutcome>;
}
