import { getAppState, onAppStateChange } from "@/platform/appState";
import { RALLY_FOCUS_REFRESH_MS } from "@/rules/rally";
import { clearRallyFocus, requestRallyFocus, requestRallyWake } from "./focusRequests";

/** State of a request for faster updates. All times are those of sending. */
export interface RallyFocusRequestState {
  /** When the member was asked: the latest request whose wake push was delivered. */
  askedAt: number | null;
  /** The latest request that was written to the database. */
  landedAt: number | null;
  /** The latest wake push. */
  wake: { outcome: string; at: number } | null;
}

/** Keeps the request while the user goes from the member sheet to the navigation. */
const WITHDRAW_DELAY_MS = 3000;

/** Number of screens that ask, by rally and member. */
const screens = new Map<string, number>();

/**
 * Asks a member's phone for faster updates until the returned function is called. A wake push goes with
 * the first request that is written, and with that after the app comes back from the background.
 */
export function askForPositions(
  rallyId: string,
  uid: string,
  onChange: (state: RallyFocusRequestState) => void,
): () => void {
  const key = `${rallyId}/${uid}`;
  screens.set(key, (screens.get(key) ?? 0) + 1);
  let state: RallyFocusRequestState = { askedAt: null, landedAt: null, wake: null };
  let isStopped = false;
  let isWakeDue = true;
  let writing: Promise<unknown> = Promise.resolve();

  function update(change: Partial<RallyFocusRequestState>): void {
    if (isStopped) return;
    state = { ...state, ...change };
    onChange(state);
  }

  async function send(): Promise<void> {
    if (isStopped || getAppState() !== "active") return;
    const at = Date.now();
    const withWake = isWakeDue;
    isWakeDue = false;
    if (withWake) update({ wake: { outcome: "pending", at } });
    const landing = requestRallyFocus(rallyId, uid);
    writing = landing;
    const hasLanded = await landing;
    // A renewal doesn't change the times, or a phone that doesn't respond would never time out.
    if (isStopped || !withWake) return;
    if (!hasLanded) {
      isWakeDue = true;
      return update({ wake: { outcome: "focus write failed", at } });
    }
    update({ landedAt: Math.max(at, state.landedAt ?? 0) });
    const { pushed, outcome } = await requestRallyWake(rallyId, uid);
    update({
      wake: { outcome, at },
      ...(pushed && { askedAt: Math.max(at, state.askedAt ?? 0) }),
    });
  }

  void send();
  const renewal = setInterval(() => void send(), RALLY_FOCUS_REFRESH_MS);
  const stopListening = onAppStateChange((appState) => {
    if (appState === "background") isWakeDue = true;
    void send();
  });

  async function withdraw(): Promise<void> {
    // Otherwise a pending write could arrive after the withdrawal.
    await writing;
    const others = screens.get(key)! - 1;
    if (others > 0) return void screens.set(key, others);
    screens.delete(key);
    await clearRallyFocus(rallyId, uid);
  }
  return () => {
    isStopped = true;
    clearInterval(renewal);
    stopListening();
    setTimeout(() => void withdraw(), WITHDRAW_DELAY_MS);
  };
}
