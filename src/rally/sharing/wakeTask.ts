import { logRallyWake } from "@/location/background/deliveryLog";
import { isLocationServiceLive } from "@/location/background/service";
import { rlog } from "@/location/log";
import { LocationAccuracy } from "@/platform/location/types";
import { definePushTask } from "@/platform/push";
import { RALLY_WAKE_PROVISIONAL_BOOST_MS } from "@/rules/rally";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { decideWake, describePriority, parseWakePush, type WakePush } from "./wakePush";

const RALLY_WAKE_TASK = "pellmora-rally-wake";

function note(head: string, line: string): void {
  rlog(head, line);
  logRallyWake(line);
}

const secondsSince = (at: number, now = Date.now()) => ((now - at) / 1000).toFixed(1);

/** Shares faster for whoever asks. Tells how that went, and the way to answer with a position. */
async function boost({ rallyId, requesterUid }: WakePush) {
  const [{ readMyFocus, applyMyFocus }, { publishImmediateFix }, rest] = await Promise.all([
    import("./myFocus"),
    import("./immediateFix"),
    import("@/account/credential"),
  ]);
  await rest.loadPersistedRallyUser();
  rest.warmRallyCredential();
  const answer = () =>
    publishImmediateFix("wake", LocationAccuracy.balanced, LocationAccuracy.high);
  const focus = await readMyFocus();
  if (focus) {
    const isBoosted = applyMyFocus(rallyId, focus, "wake");
    return isBoosted ? { outcome: "boosted", answer } : { outcome: "no live request" };
  }
  // The push itself says that somebody asks.
  const latest = Date.now() + RALLY_WAKE_PROVISIONAL_BOOST_MS;
  applyMyFocus(rallyId, { latest, requesters: [requesterUid] }, "wake");
  return { outcome: "boosted (provisional: focus read failed)", answer };
}

export async function handlePush(received: unknown): Promise<void> {
  const receivedAt = Date.now();
  const push = parseWakePush(received);
  if (!push) return;
  await new Promise<void>((resolve) => onceHydrated(resolve));
  const isServiceLive = await isLocationServiceLive();
  const { activeRally, rallyBoostUntil } = useAppStore.getState();
  const decision = decideWake({
    pushedRallyId: push.rallyId,
    activeRallyId: activeRally?.id,
    isServiceLive,
    boostUntil: rallyBoostUntil,
    now: Date.now(),
  });
  const { outcome, answer } =
    decision === "boost" ? await boost(push) : { outcome: decision, answer: undefined };
  const { rallyId, requesterName, requesterUid, sentAt } = push;
  const from = requesterName || requesterUid.slice(0, 4);
  const after = secondsSince(sentAt, receivedAt);
  note(
    "[wake] received",
    `${rallyId} from ${from} · ~${after}s · ${describePriority(push)} · ${outcome}`,
  );
  if (!answer) return;
  const fix = await answer();
  note("[wake]", `${rallyId} fix · ${fix} · ~${secondsSince(sentAt)}s after send`);
}

/** Heeds members of the rally who look for this phone, also when the app isn't running. */
export function answerWakePushes(): () => void {
  definePushTask(RALLY_WAKE_TASK, handlePush);
  return () => {};
}
