/*
 * Checks joining, creating and leaving rallies on a phone, and what remains of them in a test
 * cloud. `start` returns the functions of one phone, `writeAs` and `readAs` handle records
 * directly as a given user, and `net.onRequest` decides the fate of the phone's requests. Leaving
 * clears the active rally at once, while the removal of the member and position records may finish
 * later or stay pending. So the tests read the store directly, but often wait for the records with
 * `vi.waitFor`.
 */
import { deleteApp, getApps } from "firebase/app";
import { beforeEach, expect, test, vi } from "vitest";
import { cloudWithPhone } from "@/account/testCloud";
import { newRallyId } from "@/rules/rally";

const { net, secrets, start: startApp, noNetwork, readAs, writeAs } = cloudWithPhone();

/**
 * These modules are imported only after `startApp` has finished. Imports at the top would load
 * them before it runs.
 */
async function start() {
  const phone = await startApp();
  const [membership, leaving, removals, signOut] = await Promise.all([
    import("./membership"),
    import("@/account/leaveRally"),
    import("@/cloud/removals"),
    import("@/account/signOut"),
  ]);
  const active = () => phone.useAppStore.getState().activeRally;
  return { ...membership, ...leaving, ...removals, ...signOut, ...phone, active };
}

const HOUR_MS = 3_600_000;
let rallyId = "";
// A new id for each test keeps records from one test out of the member lists of the next.
beforeEach(() => {
  rallyId = newRallyId();
});

/** A rally that Ann has created on another phone. */
function createAnnsRally(endsIn = HOUR_MS, id = rallyId) {
  // A negative `endsIn` makes a rally that has already ended: -1 puts `expiresAt` 1 ms in the
  // past, which `joinRally` answers with "expired".
  const expiresAt = Date.now() + endsIn;
  writeAs("host", `rallies/${id}/meta`, { owner: "host", name: "Ann's", createdAt: 1, expiresAt });
  return expiresAt;
}
const membersOf = (id: string) => {
  // Writing the host first guarantees an object to read. Once the last other member is gone the
  // result is ["host"], where `Object.keys` would throw on null.
  writeAs("host", `rallies/${id}/members/host`, { name: "Ann" });
  return Object.keys(readAs("host", `rallies/${id}/members`) as object).sort();
};

test("joining another rally leaves the first; ended and missing rallies are refused", async () => {
  const phone = await start();
  expect(await phone.joinRally(rallyId)).toBe("no-auth");
  const { uid } = await phone.signIn("bob");
  expect(await phone.joinRally("NQNE2345")).toBe("not-found");
  const expiresAt = createAnnsRally();
  expect(await phone.joinRally(rallyId)).toBe("joined");
  expect(phone.active()).toEqual({ id: rallyId, role: "member", name: "Ann's", expiresAt });
  expect(membersOf(rallyId)).toEqual(["host", uid].sort());

  // The new rally has another id than the active one, so `enter` leaves Ann's rally before it
  // writes the new membership.
  const own = await phone.createRally("Bob's", HOUR_MS);
  expect(phone.active()).toMatchObject({ id: own, role: "host", name: "Bob's" });
  await vi.waitFor(() => expect(membersOf(rallyId)).toEqual(["host"]));
  expect(readAs(uid, `rallies/${own}/members/${uid}`)).toMatchObject({ name: "Bob", icon: "user" });
  // An owner who joins again is a member.
  expect(await phone.joinRally(own!)).toBe("joined");
  expect(phone.active()?.role).toBe("member");

  createAnnsRally(-1, "QVER2345");
  expect(await phone.joinRally("QVER2345")).toBe("expired");
  net.onRequest = noNetwork;
  // The read of `meta` fails before `enter` is reached, so Bob's own rally stays active.
  expect(await phone.joinRally(rallyId)).toBe("error");
  expect(phone.active()?.id).toBe(own);
});

test("leaving and signing out without a network removes the records once there is one", async () => {
  const phone = await start();
  const { uid } = await phone.signIn("bob");
  createAnnsRally();
  await phone.joinRally(rallyId);
  writeAs(uid, `rallies/${rallyId}/positions/${uid}`, { lat: 47, lng: 8 });
  net.onRequest = noNetwork;
  await phone.signOutBackup();
  expect([phone.active(), phone.auth.currentUser]).toEqual([null, null]);
  // Signing out must not wait for the network: the phone has forgotten the rally and the user,
  // while the member record is still there.
  expect(membersOf(rallyId)).toContain(uid);

  // Nobody signs in after this second start, so the removals left by the first one have to finish
  // without a new sign-in.
  const again = await start();
  net.onRequest = () => {};
  const stop = again.startRemovals();
  await vi.waitFor(() => expect(membersOf(rallyId)).toEqual(["host"]));
  await vi.waitFor(() => expect(readAs("host", `rallies/${rallyId}/positions`)).toBeNull());
  stop();
});

test("joining again cancels the pending removals of the last leave", async () => {
  const phone = await start();
  const { uid } = await phone.signIn("bob");
  createAnnsRally();
  await phone.joinRally(rallyId);
  net.onRequest = noNetwork;
  await phone.leaveActiveRally();
  // The warning shows that a removal has been tried and has failed. If the network came back
  // earlier, the removal could succeed before the join, and nothing would be left to cancel.
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalled());
  net.onRequest = () => {};
  expect(await phone.joinRally(rallyId)).toBe("joined");
  const stop = phone.startRemovals();
  // Waits for whatever is still pending, so a removal that the join failed to cancel would have
  // deleted the new record before the check below.
  await phone.finishRemovals(uid);
  stop();
  expect(membersOf(rallyId)).toContain(uid);
  expect(await phone.confirmRemovedFromRally(rallyId)).toBe(false);

  // Only the member record goes and `meta` stays, so the answer comes from the second read in
  // `confirmRemovedFromRally`.
  writeAs(uid, `rallies/${rallyId}/members/${uid}`, null);
  expect(await phone.confirmRemovedFromRally(rallyId)).toBe(true);
  net.onRequest = noNetwork;
  // A failed read proves nothing, so a phone without a network must not conclude that it was
  // removed.
  expect(await phone.confirmRemovedFromRally(rallyId)).toBe(false);
});

test("joining again after a leave without a network, and failing, still removes the position", async () => {
  const phone = await start();
  const { uid } = await phone.signIn("bob");
  createAnnsRally();
  await phone.joinRally(rallyId);
  writeAs(uid, `rallies/${rallyId}/positions/${uid}`, { lat: 47, lng: 8 });
  // Only member records are out of reach. `joinRally` can still read `meta`, so it gets as far as
  // `endRemovals`, which cancels the pending removals, and then fails in `writeMembership`.
  // `enter` must therefore hand both paths to `removeFromCloud` again.
  net.onRequest = (address) => {
    if (address.includes("/members/")) noNetwork();
  };
  await phone.leaveActiveRally();
  expect(await phone.joinRally(rallyId)).toBe("error");
  net.onRequest = () => {};
  await phone.finishRemovals(uid);
  expect(membersOf(rallyId)).toEqual(["host"]);
  expect(readAs("host", `rallies/${rallyId}/positions`)).toBeNull();
});

test("leaving before the sign-in is restored removes the position too", async () => {
  const { joinRally, signIn, active } = await start();
  const { uid } = await signIn("bob");
  createAnnsRally();
  await joinRally(rallyId);
  writeAs(uid, `rallies/${rallyId}/positions/${uid}`, { lat: 47, lng: 8 });
  // Read before the modules are reset, because the store that is imported afterwards is a new
  // instance without this rally.
  const rally = active();
  vi.resetModules();
  await Promise.all(getApps().map(deleteApp));
  const [{ leaveActiveRally }, { useAppStore }] = await Promise.all([
    import("@/account/leaveRally"),
    import("@/store/appStore"),
  ]);
  useAppStore.getState().setActiveRally(rally!);
  await leaveActiveRally();
  await vi.waitFor(() => expect(membersOf(rallyId)).toEqual(["host"]));
  await vi.waitFor(() => expect(readAs("host", `rallies/${rallyId}/positions`)).toBeNull());
});

test("a position that is written while the removals are pending is removed too", async () => {
  const phone = await start();
  const { uid } = await phone.signIn("bob");
  createAnnsRally();
  await phone.joinRally(rallyId);
  // A handler that returns nothing lets the request through, so only requests for member records
  // get the 503.
  net.onRequest = (address) => {
    if (address.includes("/members/")) return new Response(null, { status: 503 });
  };
  await phone.leaveActiveRally();
  await expect(phone.finishRemovals(uid)).rejects.toThrow();
  // This position arrives after a failed attempt. It must go too, so the position has to be
  // removed again for as long as the removal of the member record is pending.
  writeAs(uid, `rallies/${rallyId}/positions/${uid}`, { lat: 47, lng: 8 });
  net.onRequest = () => {};
  const stop = phone.startRemovals();
  await vi.waitFor(() => expect(membersOf(rallyId)).toEqual(["host"]));
  await vi.waitFor(() => expect(readAs("host", `rallies/${rallyId}/positions`)).toBeNull());
  stop();
});

test("leaving works if storage fails", async () => {
  const phone = await start();
  const { uid } = await phone.signIn("bob");
  createAnnsRally();
  await phone.joinRally(rallyId);
  const storing = vi.spyOn(secrets, "set").mockImplementation(() => {
    throw new Error("No space left");
  });
  await phone.leaveActiveRally();
  storing.mockRestore();
  // There is no `vi.waitFor` here: if the removals can't be stored for later, the record must be
  // gone by the time `leaveActiveRally` resolves.
  expect(membersOf(rallyId)).not.toContain(uid);
});

test("joining doesn't wait for the removals of another rally", async () => {
  const phone = await start();
  const { uid } = await phone.signIn("bob");
  createAnnsRally();
  createAnnsRally(HOUR_MS, "WAYS2345");
  await phone.joinRally(rallyId);
  // Keeps the current `fetch`, which still serves the other methods and is put back before the
  // last check.
  const { fetch } = globalThis;
  // The removals from the first rally never get a reply.
  vi.stubGlobal("fetch", (address: string, options: RequestInit) =>
    options.method === "DELETE" ? new Promise(() => {}) : fetch(address, options),
  );
  await phone.leaveActiveRally();
  expect(await phone.joinRally("WAYS2345")).toBe("joined");
  vi.stubGlobal("fetch", fetch);
  expect(membersOf("WAYS2345")).toContain(uid);
});

test("signing out during a join leaves no membership", async () => {
  const phone = await start();
  const { uid } = await phone.signIn("bob");
  createAnnsRally();
  let signingOut: Promise<void> | undefined;
  net.onRequest = (address) => {
    // The handler runs again when the member record is removed, and `??=` keeps that from starting
    // a second sign-out. The write itself goes through, so `enter` has to notice the changed user
    // afterwards and remove the record.
    if (address.includes(`/members/${uid}`)) signingOut ??= phone.signOutBackup();
  };
  expect(await phone.joinRally(rallyId)).not.toBe("joined");
  await signingOut;
  expect(phone.active()).toBeNull();
  await vi.waitFor(() => expect(membersOf(rallyId)).toEqual(["host"]));
});

test("a rally that is joined while the user signs out is left again", async () => {
  const phone = await start();
  await phone.signIn("bob");
  createAnnsRally();
  // Uses the first storage read during the sign-out to let a whole join succeed in the middle of
  // it. Later reads are the real ones.
  vi.spyOn(phone.storage, "getItem").mockImplementationOnce(async () => {
    expect(await phone.joinRally(rallyId)).toBe("joined");
    return null;
  });
  await phone.signOutBackup();
  expect(phone.active()).toBeNull();
  await vi.waitFor(() => expect(membersOf(rallyId)).toEqual(["host"]));
});
