/*
 * Answers a wake push, possibly in a process without a screen: it parses the push, waits for the
 * stored state, decides, and boosts if the push is for the active rally. The outcome is logged
 * before a fix is taken, and the fix gets a second line. The modules needed for boosting are
 * loaded only when a boost is due.
 */
import { logRallyWake } from "@/location/background/deliveryLog";
import { isLocationServiceLive } from "@/location/background/service";
import { rlog } from "@/location/log";
import { LocationAccuracy } from "@/platform/location/types";
import { definePushTask } from "@/platform/push";
import { RALLY_WAKE_PROVISIONAL_BOOST_MS } from "@/rules/rally";
import { onceHydrated, useAppStore } from "@/store/appStore";
import {
  decideWakeAction,
  describePriority,
  parseRallyWakePayload,
  type RallyWakePayload,
} from "./wakePush";

export const RALLY_WAKE_TASK = "pellmora-rally-wake";

function note(prefix: string, line: string): void {
  rlog(prefix, line);
  logRallyWake(line);
}

/**
 * Callers can pass an earlier `now`: sent at 1700 and received at 4200 gives "2.5".
 */
const secondsSince = (at: number, now = Date.now()) => ((now - at) / 1000).toFixed(1);

/** Returns the outcome for the log and, if the user is boosted now, a function that publishes a fix. */
async function boost({ rallyId, requesterUid }: RallyWakePayload) {
  const [{ readMyFocus, applyMyFocus }, { publishImmediateFix }, credential] = await Promise.all([
    import("./myFocus"),
    import("./immediateFix"),
    import("@/cloud/credential"),
  ]);
  // Comes before the focus is read, as a freshly started process may not have the user in memory
  // yet.
  await credential.loadPersistedRallyUser();
  credential.warmRallyCredential();
  // Handed back instead of called, so that `handlePush` can log the outcome before it waits for
  // the fix.
  const publish = () =>
    publishImmediateFix("wake", LocationAccuracy.balanced, LocationAccuracy.high);
  const focus = await readMyFocus();
  if (focus) {
    // The focus just read decides, not the push: its own rally, end and requesters are applied,
    // and a request that is no longer live gives no fix.
    const isBoosted = applyMyFocus(focus.rallyId, focus.latest, focus.requesters, "wake");
    return isBoosted ? { outcome: "boosted", publish } : { outcome: "no live request" };
  }
  // Without a readable focus the push itself has to do: its sender becomes the only requester, for
  // a limited time from now.
  applyMyFocus(rallyId, Date.now() + RALLY_WAKE_PROVISIONAL_BOOST_MS, [requesterUid], "wake");
  return { outcome: "boosted (provisional: focus read failed)", publish };
}

async function handlePush(received: unknown): Promise<void> {
  // Taken before the waits below, so the logged delay leaves out the time for loading the store
  // and boosting.
  const receivedAt = Date.now();
  const push = parseRallyWakePayload(received);
  if (!push) return;
  // Before the store is hydrated `activeRally` may not be restored, and the push would be ignored
  // as one for another rally.
  await new Promise<void>((resolve) => onceHydrated(resolve));
  const publisherRunning = await isLocationServiceLive();
  // Read after both waits, so that a rally left meanwhile isn't boosted.
  const { activeRally, rallyBoostUntil: boostUntil } = useAppStore.getState();
  const { rallyId, requesterName, requesterUid, sentAt } = push;
  const action = decideWakeAction({
    msgRallyId: rallyId,
    activeRallyId: activeRally?.id,
    publisherRunning,
    boostUntil,
    now: Date.now(),
  });
  let result: Awaited<ReturnType<typeof boost>> = { outcome: "already boosted" };
  if (action.kind === "ignore") result = { outcome: `ignored: ${action.reason}` };
  if (action.kind === "boost") result = await boost(push);
  const from = requesterName || requesterUid.slice(0, 4);
  const delay = `~${secondsSince(sentAt, receivedAt)}s`;
  note(
    "[wake] received",
    `${rallyId} from ${from} · ${delay} · ${describePriority(push)} · ${result.outcome}`,
  );
  // Ignored pushes, running boosts and requests that are no longer live carry no `publish` and end
  // here.
  if (!result.publish) return;
  const fix = await result.publish();
  note("[wake]", `${rallyId} fix · ${fix} · ~${secondsSince(sentAt)}s after send`);
}

/** Handles wake pushes for the life of the process, also when the system has started it without a screen. */
export function answerWakePushes(): () => void {
  definePushTask(RALLY_WAKE_TASK, handlePush);
  // There is nothing to undo: the task stays defined when the caller cleans up.
  return () => {};
}
