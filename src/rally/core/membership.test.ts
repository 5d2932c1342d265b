import { deleteApp, getApps } from "firebase/app";
import { expect, test, vi } from "vitest";
import { cloudWithPhone } from "@/account/cloudWithPhone";

const { net, start: startApp, noNetwork, keptOf, plant } = cloudWithPhone();

async function start() {
  const phone = await startApp();
  const [membership, leaving, removals, signOut] = await Promise.all([
    import("./membership"),
    import("@/account/leaveRally"),
    import("@/account/removals"),
    import("@/account/signOut"),
  ]);
  const active = () => phone.useAppStore.getState().activeRally;
  return { ...membership, ...leaving, ...removals, ...signOut, ...phone, active };
}

const HOUR_MS = 3_600_000;
const RALLY = "ABCD2345";

/** Ann's rally, made on another phone. */
function plantRally(endsIn = HOUR_MS, id = RALLY) {
  const expiresAt = Date.now() + endsIn;
  plant("host", `rallies/${id}/meta`, { owner: "host", name: "Ann's", createdAt: 1, expiresAt });
  return expiresAt;
}
const membersOf = (id: string) => {
  plant("host", `rallies/${id}/members/host`, { name: "Ann" });
  return Object.keys(keptOf("host", `rallies/${id}/members`) as object).sort();
};

test("joining another rally leaves the first; a rally that has ended, or none, lets nobody in", async () => {
  const phone = await start();
  expect(await phone.joinRally(RALLY)).toBe("no-auth");
  const { uid } = await phone.signIn("bob");
  expect(await phone.joinRally("NQNE2345")).toBe("not-found");
  const expiresAt = plantRally();
  expect(await phone.joinRally(RALLY)).toBe("joined");
  expect(phone.active()).toEqual({ id: RALLY, role: "member", name: "Ann's", expiresAt });
  expect(membersOf(RALLY)).toEqual(["host", uid].sort());

  const own = await phone.createRally("Bob's", HOUR_MS);
  expect(phone.active()).toMatchObject({ id: own, role: "host", name: "Bob's" });
  await vi.waitFor(() => expect(membersOf(RALLY)).toEqual(["host"]));
  expect(keptOf(uid, `rallies/${own}/members/${uid}`)).toMatchObject({ name: "Bob", icon: "user" });

  plantRally(-1, "QVER2345");
  expect(await phone.joinRally("QVER2345")).toBe("expired");
  net.onRequest = noNetwork;
  expect(await phone.joinRally(RALLY)).toBe("error");
  expect(phone.active()?.id).toBe(own);
});

test("who leaves and signs out without a network is gone for the others as soon as there is one", async () => {
  const phone = await start();
  const { uid } = await phone.signIn("bob");
  plantRally();
  await phone.joinRally(RALLY);
  plant(uid, `rallies/${RALLY}/positions/${uid}`, { lat: 47, lng: 8 });
  net.onRequest = noNetwork;
  await phone.signOutBackup();
  expect([phone.active(), phone.auth.currentUser]).toEqual([null, null]);
  expect(membersOf(RALLY)).toContain(uid);

  const again = await start();
  net.onRequest = () => {};
  const stop = again.startRemovals();
  await vi.waitFor(() => expect(membersOf(RALLY)).toEqual(["host"]));
  await vi.waitFor(() => expect(keptOf("host", `rallies/${RALLY}/positions`)).toBeNull());
  stop();
});

test("who comes back at once stays, though their leaving was still on its way", async () => {
  const phone = await start();
  const { uid } = await phone.signIn("bob");
  plantRally();
  await phone.joinRally(RALLY);
  net.onRequest = noNetwork;
  await phone.leaveActiveRally();
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalled());
  net.onRequest = () => {};
  expect(await phone.joinRally(RALLY)).toBe("joined");
  phone.setAppState("active");
  await phone.endRemovals([]);
  expect(membersOf(RALLY)).toContain(uid);
  expect(await phone.confirmRemovedFromRally(RALLY)).toBe(false);

  plant(uid, `rallies/${RALLY}/members/${uid}`, null);
  expect(await phone.confirmRemovedFromRally(RALLY)).toBe(true);
  net.onRequest = noNetwork;
  expect(await phone.confirmRemovedFromRally(RALLY)).toBe(false);
});

test("a rally left right at the app's start, before the sign-in is restored, loses the position too", async () => {
  const { joinRally, signIn, active } = await start();
  const { uid } = await signIn("bob");
  plantRally();
  await joinRally(RALLY);
  plant(uid, `rallies/${RALLY}/positions/${uid}`, { lat: 47, lng: 8 });
  const rally = active();
  vi.resetModules();
  await Promise.all(getApps().map(deleteApp));
  const [{ leaveActiveRally }, { useAppStore }] = await Promise.all([
    import("@/account/leaveRally"),
    import("@/store/appStore"),
  ]);
  useAppStore.getState().setActiveRally(rally!);
  await leaveActiveRally();
  await vi.waitFor(() => expect(membersOf(RALLY)).toEqual(["host"]));
  await vi.waitFor(() => expect(keptOf("host", `rallies/${RALLY}/positions`)).toBeNull());
});

test("a position that arrives while the leaving is still on its way goes with it", async () => {
  const phone = await start();
  const { uid } = await phone.signIn("bob");
  plantRally();
  await phone.joinRally(RALLY);
  net.onRequest = (address) => {
    if (address.includes("/members/")) noNetwork();
  };
  await phone.leaveActiveRally();
  await phone.endRemovals([]);
  plant(uid, `rallies/${RALLY}/positions/${uid}`, { lat: 47, lng: 8 });
  net.onRequest = () => {};
  const stop = phone.startRemovals();
  await vi.waitFor(() => expect(membersOf(RALLY)).toEqual(["host"]));
  await vi.waitFor(() => expect(keptOf("host", `rallies/${RALLY}/positions`)).toBeNull());
  stop();
});

test("who signs out while they are joining takes no part", async () => {
  const phone = await start();
  const { uid } = await phone.signIn("bob");
  plantRally();
  let signingOut: Promise<void> | undefined;
  net.onRequest = (address) => {
    if (address.includes(`/members/${uid}`)) signingOut ??= phone.signOutBackup();
  };
  expect(await phone.joinRally(RALLY)).not.toBe("joined");
  await signingOut;
  expect(phone.active()).toBeNull();
  await vi.waitFor(() => expect(membersOf(RALLY)).toEqual(["host"]));
});
