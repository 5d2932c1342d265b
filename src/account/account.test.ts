/*
 * Plays account stories against a sample cloud: signing in and out, restarting, losing the network
 * and deleting the account. Calling `start` again stands for a restart, since it loads the modules
 * afresh while `secrets` and the cloud's data stay. Tests cut the network through `net.onRequest`,
 * and answer the account chooser with `choose` while the action that opened it is still pending.
 */
import { expect, test, vi } from "vitest";
import { cloudWithPhone } from "./testCloud";

const { net, secrets, start: startApp, noNetwork, storedAt, readAs, writeAs } = cloudWithPhone();

/**
 * Imports after `startApp`, so that these modules share the `auth` and store of this start; static
 * imports would stay with a single load.
 */
async function start() {
  const phone = await startApp();
  const [signIn, signOut, deletion, removals] = await Promise.all([
    import("./signIn"),
    import("./signOut"),
    import("./deleteAccount"),
    import("@/cloud/removals"),
  ]);
  return { ...signIn, ...signOut, ...deletion, ...removals, ...phone };
}

test("a sign-in is kept in encrypted storage; cancelling it throws", async () => {
  const { auth, signIn, signInForBackup, choose, SignInCancelledError, useAppStore } =
    await start();
  // The expectation is attached before the chooser is answered; otherwise the rejection could come
  // while nothing handles it.
  const cancelled = expect(signInForBackup("google")).rejects.toThrow(SignInCancelledError);
  await choose(null);
  await cancelled;
  const { uid } = await signIn("ann");
  expect(useAppStore.getState().backupProfileName).toBe("Ann");

  const { auth: again, signOutBackup } = await start();
  expect(again).not.toBe(auth);
  expect(again.currentUser).toMatchObject({ uid, displayName: "Ann" });
  await signOutBackup();
  expect((await start()).auth.currentUser).toBeNull();
  expect(secrets.size).toBe(0);
});

test("users can sign in and out although the encrypted storage can't be read or written", async () => {
  /** Runs an action during which all reads or writes fail. */
  async function without<T>(call: "get" | "set", action: () => Promise<T>): Promise<T> {
    // Only this one method fails, and `finally` restores it even after a failed action, so the
    // next `start` finds what the storage really holds.
    const broken = vi.spyOn(secrets, call).mockImplementation(() => {
      throw new Error("No key");
    });
    return action().finally(() => broken.mockRestore());
  }
  let phone = await start();
  const name = () => phone.auth.currentUser?.displayName;
  await phone.signIn("ann");
  // A failed read must not erase anything: this start knows no user, yet the next one finds Ann
  // again.
  phone = await without("get", start);
  expect(name()).toBeUndefined();
  phone = await start();
  expect(name()).toBe("Ann");

  await without("get", () => phone.signIn("bob"));
  phone = await start();
  expect(name()).toBe("Bob");
  // The stored sign-in has to go although it can't be read first; if it stayed, Bob would be back
  // after the restart.
  await without("get", phone.signOutBackup);
  phone = await start();
  expect(name()).toBeUndefined();

  await without("set", () => phone.signIn("ann"));
  expect(name()).toBe("Ann");
  phone = await start();
  expect(name()).toBeUndefined();
});

test("signing out works without a network; the push token is removed once there is one", async () => {
  const { auth, signIn, signOutBackup, storage } = await start();
  const { uid, refreshToken } = await signIn("bob");
  writeAs(uid, `pushTokens/${uid}`, { here: { token: "a" }, other: { token: "b" } });
  const marker = JSON.stringify({ uid, installId: "here" });
  await storage.setItem("pellmora.push.registered", marker);
  net.onRequest = noNetwork;
  await signOutBackup();
  expect(auth.currentUser).toBeNull();
  const { stored } = await import("@/platform/storage/fake");
  // The waiting removal carries the refresh token, so it must be kept in the encrypted storage and
  // not in this one.
  expect([...stored.values()].join()).not.toContain(refreshToken);

  const { startRemovals, setAppState } = await start();
  const stop = startRemovals();
  // Waits for the failed attempts, so that the entry below is still there despite a try, not for
  // want of one.
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalledTimes(2));
  expect(readAs(uid, `pushTokens/${uid}`)).toHaveProperty("here");
  net.onRequest = () => {};
  // Coming to the foreground retries at once; the timer alone would take a minute.
  setAppState("active");
  await vi.waitFor(() =>
    expect(readAs(uid, `pushTokens/${uid}`)).toEqual({ other: { token: "b" } }),
  );
  await vi.waitFor(() => expect(secrets.size).toBe(0));
  stop();
});

/** Cleo with a backup, whose sign-in is an hour old. */
async function startWithBackup() {
  const phone = await start();
  const { uid } = await phone.signIn("cleo");
  writeAs(uid, `users/${uid}`, { pins: ["one"] });
  writeAs(uid, `pushTokens/${uid}`, { here: { token: "a" } });
  // Firebase wants a recent sign-in before it deletes a user, which is why the age matters here.
  await fetch(`${net.base}/cloud/people/cleo/age`, { method: "POST" });
  return { ...phone, uid };
}

test("deleting the account asks for a new login and removes its data from the cloud", async () => {
  const { uid, auth, deleteBackupAccount, choose } = await startWithBackup();
  await Promise.all([deleteBackupAccount(), choose("cleo")]);
  expect(auth.currentUser).toBeNull();
  expect([readAs(uid, `users/${uid}`), readAs(uid, `pushTokens/${uid}`)]).toEqual([null, null]);
});

test("the user is signed out after deleting the account on another device", async () => {
  const { auth, signIn } = await start();
  const { uid } = await signIn("bob");
  const body = JSON.stringify({ idToken: await auth.currentUser?.getIdToken() });
  // Deletes over plain HTTP, past the app's sign-in client, which has to learn of it from a later
  // request.
  const address = `${net.base}/identitytoolkit.googleapis.com/v1/accounts:delete?key=local`;
  expect((await fetch(address, { method: "POST", body })).ok).toBe(true);
  const { restRead } = await import("@/cloud/rest");
  expect(await restRead(`users/${uid}`)).toMatchObject({ ok: false });
  await vi.waitFor(() => expect(auth.currentUser).toBeNull());
});

test("without a network or the new login nothing of the account is deleted", async () => {
  const { uid, auth, question, deleteBackupAccount, choose } = await startWithBackup();
  // Both cases fail at the new login, before the first write: null cancels the chooser, and Ann
  // isn't the signed-in Cleo.
  for (const [sub, reason] of [
    [null, "Sign-in cancelled"],
    ["ann", "auth/user-mismatch"],
  ] as const) {
    const failed = expect(deleteBackupAccount()).rejects.toThrow(reason);
    await choose(sub);
    await failed;
  }
  net.onRequest = noNetwork;
  await expect(deleteBackupAccount()).rejects.toThrow(/network/i);
  expect(question()).toBeNull();

  expect(auth.currentUser?.uid).toBe(uid);
  expect(readAs(uid, `users/${uid}`)).toEqual({ pins: ["one"] });
  expect(readAs(uid, `pushTokens/${uid}`)).toHaveProperty("here");
});

test("a network failure during the deletion keeps the account until its rally records are gone", async () => {
  const { uid, auth, deleteBackupAccount, choose, useAppStore, finishRemovals } =
    await startWithBackup();
  const expiresAt = Date.now() + 3_600_000;
  const rally = "rallies/ABCD2345";
  writeAs(uid, `${rally}/meta`, { owner: uid, name: "Cleo's", expiresAt });
  writeAs(uid, `${rally}/members/${uid}`, { name: "Cleo" });
  writeAs(uid, `${rally}/positions/${uid}`, { lat: 47, lng: 8 });
  useAppStore.getState().setActiveRally({
    id: "ABCD2345",
    role: "host",
    name: "Cleo's",
    expiresAt,
  });
  // Only positions fail. Ending the rally and removing the membership succeed, but the position's
  // removal gets status 0, which isn't final, so it stays stored. `finishRemovals` then rejects
  // before `deleteUser` is reached.
  net.onRequest = (address) => {
    if (address.includes("/positions/")) noNetwork();
  };
  await Promise.all([expect(deleteBackupAccount()).rejects.toThrow(), choose("cleo")]);
  expect(auth.currentUser?.uid).toBe(uid);
  expect(storedAt(`${rally}/positions`)).not.toBeNull();

  net.onRequest = () => {};
  await finishRemovals(uid);
  expect([storedAt(`${rally}/members`), storedAt(`${rally}/positions`)]).toEqual([null, null]);
  // The first attempt has already cleared the active rally, so this one finds no removals left and
  // gets as far as `deleteUser`.
  await Promise.all([deleteBackupAccount(), choose("cleo")]);
  expect(auth.currentUser).toBeNull();
});
