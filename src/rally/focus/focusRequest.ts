/** What is known of a request for faster updates; all times are those at which it set out. */
export interface FocusRequest {
  /** Since when the phone is known to be awake to it. */
  wokenAt: number | null;
  /** Since when it stands in the database. */
  landedAt: number | null;
  wake: { outcome: string; at: number } | null;
}

export const NOT_ASKED: FocusRequest = { wokenAt: null, landedAt: null, wake: null };
