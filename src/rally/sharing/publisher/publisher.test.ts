/*
 * Runs the publisher on a simulated phone against a test cloud, and checks what ends up in the
 * database, the store and the phone's list of calls. Bob's side goes through the app's own
 * modules, while Ann's and Cleo's changes are written with writeAs. A test calls start, waits for
 * the effect of a change to arrive, and ends with stop. Network failures are injected through
 * net.onRequest, and failing service starts through phone.startFailures.
 */
import { get, goOffline, ref } from "firebase/database";
import { expect, test, vi } from "vitest";
import { cloudWithPhone } from "@/account/testCloud";
import { newRallyId } from "@/rules/rally";

const { net, start: startApp, noNetwork, storedAt, writeAs } = cloudWithPhone();

/** Bob's phone, which shares its position with Ann's rally. */
async function start({ startFailures = 0, isMember = true } = {}) {
  const { setAppState, signIn, useAppStore } = await startApp();
  const { phone } = await import("@/platform/backgroundLocation/fake");
  const { device } = await import("@/platform/location/fake");
  const { startLocationService } = await import("@/location/background/service");
  const { rallyConsumer } = await import("@/rally/sharing/consumer");
  const { startPublisher } = await import("./publisher");
  const { db } = await import("@/rally/core/connection");
  phone.startFailures = Array.from({ length: startFailures }, () => new Error("No service"));
  startLocationService([rallyConsumer]);

  const { uid } = await signIn("bob");
  const rallyId = newRallyId();
  const rally = `rallies/${rallyId}`;
  const expiresAt = Date.now() + 3_600_000;
  writeAs("ann", `${rally}/meta`, { owner: "ann", name: "Ann's", expiresAt });
  writeAs("ann", `${rally}/members/ann`, { name: "Ann" });
  if (isMember) writeAs(uid, `${rally}/members/${uid}`, { name: "Bob" });
  // The store needs the rally before the publisher starts, since publishRallyPosition sends
  // nothing without an active one.
  useAppStore.getState().setActiveRally({ id: rallyId, role: "member", name: "Ann's", expiresAt });
  const stopPublisher = startPublisher(rallyId);
  // Stopping the publisher calls resumeRallyConnection, so going offline has to come second.
  function stop() {
    stopPublisher();
    goOffline(db);
  }
  const active = () => useAppStore.getState().activeRally;
  return { active, db, device, phone, rally, setAppState, uid, stop };
}

test("a location service that can't start is started again only when the notification's text changes", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const { db, phone, rally, stop } = await start({ startFailures: 1000 });
  /** Resolves when the phone has handled every earlier change, since they arrive on the same socket. */
  const roundTrip = () => get(ref(db, `${rally}/positions`));
  // Only Ann's joinedAt changes, so the roster is delivered again with the same notification
  // texts, and updateNotification returns before it reconciles.
  for (let joinedAt = 1; joinedAt <= 20; joinedAt++) {
    writeAs("ann", `${rally}/members/ann`, { name: "Ann", joinedAt });
    await roundTrip();
  }
  // One attempt at the start, and one as soon as the other members are known.
  expect(phone.calls.length).toBeLessThanOrEqual(2);
  // A new member changes the text, which allows one more attempt: 3 instead of 2.
  writeAs("cleo", `${rally}/members/cleo`, { name: "Cleo" });
  const names = (text: string) =>
    phone.calls.some((call) => typeof call === "object" && call.notification.body.includes(text));
  while (!names("2 members")) await roundTrip();
  expect(phone.calls.length).toBeLessThanOrEqual(3);
  stop();
});

test("after a failed publish the current position is published when the network returns", async () => {
  const { db, device, rally, uid, stop } = await start();
  const latitude = () => (storedAt(`${rally}/positions/${uid}`) as { lat: number } | null)?.lat;
  // The first publish must be over, or it could be mistaken for the one after the reconnect.
  await vi.waitFor(() => expect(latitude()).toBe(0));

  const { reconnect } = await import("@/platform/connection/fake");
  const { fixAt } = await import("@/platform/location/fake");
  const { publishRallyPosition } = await import("@/rally/sharing/publish");
  goOffline(db);
  net.onRequest = noNetwork;
  // Positions go out by REST, so goOffline alone wouldn't make this fail. The failed attempt is
  // then newer than the last successful one, which is what the listener on .info/connected looks
  // for.
  await publishRallyPosition({ latitude: 46, longitude: 8 }, Date.now());
  net.onRequest = () => {};
  device.position = async () => fixAt(47, 8);
  reconnect();
  // 47 proves that a new fix was taken; sending the failed one again would give 46.
  await vi.waitFor(() => expect(latitude()).toBe(47));
  stop();
});

test("a rally that was left on another phone isn't joined again if the check for that fails", async () => {
  let reads = 0;
  net.onRequest = (address) => {
    const isRead = address.includes("/rallies/") && !address.includes("print=silent");
    // The check reads twice.
    if (isRead && ++reads <= 2) noNetwork();
  };
  const { active, rally, stop } = await start({ isMember: false });
  await vi.waitFor(() => expect(active()).toBeNull());
  // A reconcile pass writes the membership, so Bob would show up here if one had run before the
  // check was answered.
  expect(storedAt(`${rally}/members`)).toEqual({ ann: { name: "Ann" } });
  expect(storedAt(`${rally}/positions`)).toBeNull();
  stop();
});

test("when the sign-in ends, the membership and the position are removed", async () => {
  const { rally, uid, stop } = await start();
  // Without this wait, the check for null below could pass before anything was published.
  await vi.waitFor(() => expect(storedAt(`${rally}/positions/${uid}`)).not.toBeNull());
  const { auth } = await import("@/cloud/client");
  await auth.signOut();
  await vi.waitFor(() => expect(storedAt(`${rally}/positions`)).toBeNull());
  expect(storedAt(`${rally}/members`)).toEqual({ ann: { name: "Ann" } });
  stop();
});

test("a short look at another app doesn't suspend the connection", async () => {
  const { setAppState, stop } = await start();
  const { isRallySocketSuspended } = await import("@/rally/core/connection");
  // Faked before the app state changes, so that the 20 s grace timer runs on this clock. Advancing
  // by 60 s would fire it if the return to active hadn't cleared it.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  setAppState("background");
  setAppState("active");
  vi.advanceTimersByTime(60_000);
  expect(isRallySocketSuspended()).toBe(false);
  vi.useRealTimers();
  stop();
});
