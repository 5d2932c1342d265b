import { getAppState, onAppStateChange } from "@/platform/appState";
import { RALLY_FOCUS_REFRESH_MS } from "@/rules/rally";
import { clearRallyFocus, requestRallyFocus, requestRallyWake } from "./focusRequests";

/** State of the requests for faster updates. All times are those of sending. */
export interface FocusRequest {
  /** Of the latest one whose wake push was delivered. */
  wokenAt: number | null;
  /** Of the latest one that was written to the database. */
  landedAt: number | null;
  wake: { outcome: string; at: number } | null;
}

/** The request stays while the user goes from one screen about somebody to the next. */
const WITHDRAW_AFTER_MS = 3000;

/** How many screens ask, by rally and member. */
const asking = new Map<string, number>();

/**
 * Asks a member's phone for faster updates until the returned function is called. A wake push goes with
 * the first request, and with that after the app comes back from the background.
 */
export function askForPositions(
  rallyId: string,
  uid: string,
  tell: (request: FocusRequest) => void,
): () => void {
  const key = `${rallyId}/${uid}`;
  asking.set(key, (asking.get(key) ?? 0) + 1);
  let request: FocusRequest = { wokenAt: null, landedAt: null, wake: null };
  let isOver = false;
  let wasAway = false;
  let writing: Promise<unknown> = Promise.resolve();

  function note(change: Partial<FocusRequest>): void {
    if (isOver) return;
    request = { ...request, ...change };
    tell(request);
  }

  async function send(isWaking: boolean): Promise<void> {
    if (isOver || getAppState() !== "active") return;
    const at = Date.now();
    if (isWaking) note({ wake: { outcome: "pending", at } });
    const landing = requestRallyFocus(rallyId, uid);
    writing = landing;
    const hasLanded = await landing;
    // A renewal keeps the time of the request, else a silent phone would never be reported.
    if (isOver || !isWaking) return;
    if (!hasLanded) return note({ wake: { outcome: "focus write failed", at } });
    note({ landedAt: Math.max(at, request.landedAt ?? 0) });
    const { pushed, outcome } = await requestRallyWake(rallyId, uid);
    note({
      wake: { outcome, at },
      ...(pushed && { wokenAt: Math.max(at, request.wokenAt ?? 0) }),
    });
  }

  void send(true);
  const renewal = setInterval(() => void send(false), RALLY_FOCUS_REFRESH_MS);
  const stopListening = onAppStateChange((state) => {
    if (state === "background") wasAway = true;
    if (state !== "active") return;
    void send(wasAway);
    wasAway = false;
  });

  async function withdraw(): Promise<void> {
    // A write that is still under way would land after the withdrawal.
    await writing;
    const others = asking.get(key)! - 1;
    if (others > 0) return void asking.set(key, others);
    asking.delete(key);
    await clearRallyFocus(rallyId, uid);
  }
  return () => {
    isOver = true;
    clearInterval(renewal);
    stopListening();
    setTimeout(() => void withdraw(), WITHDRAW_AFTER_MS);
  };
}
