/*
 * Tests the local cloud through the real Firebase client and plain HTTP requests. One server on a
 * free port serves all the tests, and its accounts and data outlast each of them, so tests use
 * their own account names or overwrite what they need. Each simulated phone is a separate Firebase
 * app, which signs in, reads and writes under its user's path, and is deleted after the test. The
 * server's open sockets are collected, so that a test can cut every connection at once.
 */
import type { AddressInfo, Socket } from "node:net";
import { deleteApp, initializeApp, type FirebaseApp } from "firebase/app";
import * as signIn from "firebase/auth";
import * as data from "firebase/database";
import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import { serverOf } from "../server.ts";
import { createCloud } from "./cloud.ts";

const cloud = createCloud();
const server = serverOf([cloud.service]);
cloud.listenOn(server);
const sockets = new Set<Socket>();
server.on("connection", (socket) => sockets.add(socket));
const cutAll = () => sockets.forEach((socket) => socket.destroy());

let base = "";
const apps: FirebaseApp[] = [];

beforeAll(async () => {
  // Port 0 lets the system choose a free port, so the address is known only after listening has
  // begun.
  await new Promise<void>((done) => server.listen(0, "localhost", done));
  base = `http://localhost:${(server.address() as AddressInfo).port}`;
  // The client logs each refused request.
  vi.spyOn(console, "warn").mockImplementation(() => {});
});
afterEach(async () => {
  // Also restores the clock when a test failed before its end.
  vi.useRealTimers();
  // Emptying the list while reading it keeps the next test from deleting the same apps again.
  await Promise.all(apps.splice(0).map(deleteApp));
});
afterAll(() => {
  vi.restoreAllMocks();
  // Closing a server waits for its open connections, so they are cut first.
  cutAll();
  server.close();
});

/**
 * The token is plain JSON in place of a signed one. The same `sub` leads to the same account, and
 * "ann" gets the display name "ANN".
 */
const credential = (sub: string) =>
  signIn.GoogleAuthProvider.credential(JSON.stringify({ sub, name: sub.toUpperCase() }));

/** A phone with the unmodified client of the hosted cloud. */
function phone() {
  const options = { apiKey: "local", projectId: "pellmora", databaseURL: base };
  // Apps need different names to exist side by side in one process.
  const app = initializeApp(options, `phone ${Math.random()}`);
  apps.push(app);
  // Keeps the sign-in in this app's memory, so that phones don't share it.
  const auth = signIn.initializeAuth(app, { persistence: signIn.inMemoryPersistence });
  signIn.connectAuthEmulator(auth, base, { disableWarnings: true });
  const database = data.getDatabase(app);
  return { auth, database, at: (path: string) => data.ref(database, path) };
}

async function phoneOf(sub: string) {
  const { auth, at, database } = phone();
  const { user } = await signIn.signInWithCredential(auth, credential(sub));
  return { user, auth, database, at, mine: at(`users/${user.uid}`) };
}

type Heard = Record<string, unknown> | null;

/**
 * Resolves with the first value that passes the check, and rejects when the server refuses or
 * cancels the listener.
 */
const heard = (place: data.DatabaseReference, isIt: (value: Heard) => unknown) =>
  new Promise<Heard>((resolve, reject) => {
    const stop = data.onValue(
      place,
      (snapshot) => {
        if (!isIt(snapshot.val())) return;
        resolve(snapshot.val());
        // The client can call back before onValue has returned, when `stop` has no value yet; the
        // microtask runs after the assignment.
        queueMicrotask(() => stop());
      },
      reject,
    );
  });

test("two phones of one account see each other's writes; a merge keeps other values", async () => {
  const [one, other] = [await phoneOf("ann"), await phoneOf("ann")];
  expect(other.user).toMatchObject({ uid: one.user.uid, displayName: "ANN" });
  // Listens before the writes, and waits for the groups, which only the second write adds.
  const whole = heard(other.mine, (value) => value?.groups);

  // Null, the empty list and the empty object aren't stored, so the note, guesses and trails are
  // missing from the result below.
  await data.set(one.mine, {
    pins: [{ id: "a" }, { id: "b", note: null }],
    guesses: [],
    trails: {},
  });
  const meta = { updatedAt: data.serverTimestamp() };
  // An update replaces just the paths that it names: "pins/1/name" leaves the id of the second pin
  // alone.
  await data.update(one.mine, { groups: { 7: "far" }, meta, "pins/1/name": "Hütte" });

  // The precision of -5 accepts a server time within 50 seconds of now.
  expect(await whole).toEqual({
    pins: [{ id: "a" }, { id: "b", name: "Hütte" }],
    groups: { 7: "far" },
    meta: { updatedAt: expect.closeTo(Date.now(), -5) },
  });
  expect((await data.get(one.mine)).val()).toEqual(await whole);
});

test("concurrent transactions lose nothing", async () => {
  const phones = [await phoneOf("counter"), await phoneOf("counter")];
  const places = phones.map(({ mine }) => data.child(mine, "counted"));
  await data.set(places[0]!, { "10": 1.5, "9": "ü", list: [true], count: 0 });
  // The client may first call this with null, before it knows the stored value, and repeats it
  // when another write came between. Two phones with three additions each must reach 6.
  const add = (place: data.DatabaseReference) =>
    data.runTransaction(place, (value) => ({ ...value, count: (value?.count ?? 0) + 1 }));
  await Promise.all(places.flatMap((place) => [add(place), add(place), add(place)]));
  expect((await data.get(places[0]!)).val()).toMatchObject({ count: 6, list: [true] });
});

test("other users and signed-out clients are refused at each level", async () => {
  const [ann, bob, nobody] = [await phoneOf("ann"), await phoneOf("bob"), phone()];
  const uid = ann.user.uid;
  await data.set(ann.mine, { pins: [1] });
  // The paths climb from a single value through the user's whole area to the root, as a rule at
  // any level could grant access.
  for (const path of [`users/${uid}/pins/0`, `users/${uid}`, `pushTokens/${uid}`, "users", "/"]) {
    for (const { at } of [bob, nobody]) {
      await expect(data.get(at(path))).rejects.toThrow("Permission denied");
      await expect(heard(at(path), () => true)).rejects.toThrow("permission_denied");
      await expect(data.set(at(path), { x: 1 })).rejects.toThrow("PERMISSION_DENIED");
    }
  }
  // Bob may write the first path but not the second. The whole update must fail, which the null in
  // his own area confirms below.
  const both = { [`users/${bob.user.uid}/x`]: 1, [`users/${uid}/x`]: 1 };
  await expect(data.update(bob.at("/"), both)).rejects.toThrow("PERMISSION_DENIED");
  expect((await data.get(ann.mine)).val()).toEqual({ pins: [1] });
  expect((await data.get(bob.mine)).val()).toBeNull();

  // The check never passes, so this settles only when signing out cancels the listener.
  const listening = heard(ann.mine, () => false);
  await signIn.signOut(ann.auth);
  await expect(listening).rejects.toThrow("permission_denied");
});

test("after a lost connection both clients are updated, and the onDisconnect writes are applied", async () => {
  const [one, other] = [await phoneOf("cut"), await phoneOf("cut")];
  await data.set(one.mine, { before: true });
  await heard(other.mine, (value) => value?.before);
  // Waiting for the confirmation ensures that the server holds this write before the connection is
  // cut.
  await data.onDisconnect(data.child(one.mine, "gone")).set(true);
  // Needs both the write made after the cut and the one the server applies for the lost phone.
  const caughtUp = heard(other.mine, (value) => value?.after && value.gone);
  cutAll();
  await data.update(one.mine, { after: true });
  expect(await caughtUp).toEqual({ before: true, after: true, gone: true });
});

test("long texts are written and read; writes of more than 16 MB are refused", async () => {
  const { mine } = await phoneOf("long");
  const text = "Ünweit ".repeat(100_000);
  await data.set(mine, { text });
  // A second phone has no local copy, so the text must come from the server.
  const { user, at } = await phoneOf("long");
  expect((await data.get(at(`users/${user.uid}/text`))).val()).toBe(text);
  // Each half has 9 MB and would pass alone; together they exceed the limit.
  const half = "x".repeat(9 * 1024 * 1024);
  await expect(data.set(mine, { half, other: half })).rejects.toThrow("16 MB");
});

test("REST requests need a valid token", async () => {
  const { user, mine } = await phoneOf("rest");
  const token = await user.getIdToken();
  const ask = async (path: string, auth: string | null, init?: RequestInit) => {
    const query = auth === null ? "" : `?auth=${auth}`;
    const response = await fetch(`${base}/${path}.json${query}`, init);
    return [response.status, await response.json()];
  };
  const path = `users/${user.uid}`;
  const put = { method: "PUT", body: '{"list":["a","b"],"at":{".sv":"timestamp"},"none":[]}' };
  expect(await ask(path, token, put)).toEqual([200, { list: ["a", "b"], at: expect.any(Number) }]);
  // Null removes "at". With 3 of the 8 places from 0 to 7 filled, the list is returned as an
  // object with number keys.
  await ask(path, token, { method: "PATCH", body: '{"at":null,"list/7":"h"}' });
  expect(await ask(path, token)).toEqual([200, { list: { 0: "a", 1: "b", 7: "h" } }]);
  expect(await ask("users/other", token)).toEqual([401, { error: "Permission denied" }]);
  expect((await ask(path, null))[0]).toBe(401);
  expect((await ask(path, `${token}x`))[0]).toBe(401);

  // After an hour the client requests a new token itself, also for its open socket.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 3_601_000 });
  expect((await ask(path, token))[0]).toBe(401);
  await data.update(mine, { later: true });
  expect((await ask(`${path}/later`, await user.getIdToken()))[1]).toBe(true);
  await ask(path, await user.getIdToken(), { method: "DELETE" });
  expect((await data.get(mine)).val()).toBeNull();
});

test("an account can be deleted only after a recent sign-in; its tokens become invalid", async () => {
  const { user, auth } = await phoneOf("leaver");
  const elsewhere = await phoneOf("leaver");
  const token = await user.getIdToken();
  // Makes the account's sign-in look old, so that the deletion is refused until the user signs in
  // again.
  await fetch(`${base}/cloud/people/leaver/age`, { method: "POST" });
  await expect(user.delete()).rejects.toMatchObject({ code: "auth/requires-recent-login" });
  await expect(
    signIn.reauthenticateWithCredential(user, credential("somebody")),
  ).rejects.toMatchObject({ code: "auth/user-mismatch" });

  await signIn.reauthenticateWithCredential(user, credential("leaver"));
  await user.delete();
  expect(auth.currentUser).toBeNull();
  expect((await fetch(`${base}/users/${user.uid}.json?auth=${token}`)).status).toBe(401);
  // The other phone still has a session, so a forced refresh shows that it ended with the account.
  await expect(elsewhere.user.getIdToken(true)).rejects.toMatchObject({
    code: "auth/user-token-expired",
  });
  // Signing in again with the same identity creates a new account instead of reviving the old one.
  expect((await phoneOf("leaver")).user.uid).not.toBe(user.uid);
});

test("only members of a running rally can wake each other", async () => {
  const [ann, bob, cleo] = [await phoneOf("ann"), await phoneOf("bob"), await phoneOf("cleo")];
  const meta = { owner: ann.user.uid, name: "Ann's", expiresAt: Date.now() + 60_000 };
  await data.set(ann.at("rallies/WAKE/meta"), meta);
  for (const { user, at } of [ann, bob]) {
    await data.set(at(`rallies/WAKE/members/${user.uid}`), { name: "me" });
  }
  async function wake(from: typeof ann | null, target: typeof ann) {
    const token = from ? `Bearer ${await from.user.getIdToken()}` : "";
    const body = JSON.stringify({ rallyId: "WAKE", targetUid: target.user.uid });
    const init = { method: "POST", headers: { Authorization: token }, body };
    return (await fetch(`${base}/wake`, init)).status;
  }
  // 404: the request is allowed, but no phone is registered.
  expect(await wake(bob, ann)).toBe(404);
  // Cleo is no member, so she can neither wake nor be woken; without a token the answer is 401.
  expect(await Promise.all([wake(cleo, ann), wake(bob, cleo), wake(null, ann)])).toEqual([
    403, 403, 401,
  ]);
  // Moves the end of the rally 1 ms into the past; the same request was allowed before.
  await data.update(ann.at("rallies/WAKE/meta"), { expiresAt: Date.now() - 1 });
  expect(await wake(bob, ann)).toBe(403);
});
