import { getAppState, onAppStateChange } from "@/platform/appState";
import { RALLY_FOCUS_REFRESH_MS } from "@/rules/rally";
import { type FocusRequest, NOT_ASKED } from "./focusRequest";
import { clearRallyFocus, requestRallyFocus, requestRallyWake } from "./focusRequests";

/** From one screen about somebody to the next the request stands. */
const WITHDRAW_AFTER_MS = 3000;

/** How many screens ask for whom. */
const asking = new Map<string, number>();

/**
 * Asks for somebody's positions for as long as one looks at them, and has their phone woken: at the
 * start, and when one comes back to the app. Returns the end of it.
 */
export function askForPositions(
  rallyId: string,
  uid: string,
  tell: (request: FocusRequest) => void,
): () => void {
  const key = `${rallyId}/${uid}`;
  asking.set(key, (asking.get(key) ?? 0) + 1);
  let request = NOT_ASKED;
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
    // A renewal is no new request: who has not answered so far would never be found silent.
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
    // A request that is still on its way would outlast its withdrawal.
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
