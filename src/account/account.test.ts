import type { AddressInfo } from "node:net";
import { deleteApp, getApps } from "firebase/app";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { createCloud } from "../../services/cloud/cloud.ts";
import { toChanges } from "../../services/cloud/database/database.ts";
import { toJson } from "../../services/cloud/database/value.ts";
import { serverOf } from "../../services/server.ts";

/** The phone's encrypted storage. */
const secrets = new Map<string, string>();
vi.mock("expo-secure-store", () => ({
  getItemAsync: async (key: string) => secrets.get(key) ?? null,
  deleteItemAsync: async (key: string) => void secrets.delete(key),
  setItemAsync: async (key: string, value: string) => void secrets.set(key, value),
}));
vi.mock("@/platform/secureTexts", () => import("@/platform/secureTexts/index.ts"));
vi.mock("@/platform/signInPersistence", () => import("@/platform/signInPersistence/index.ts"));

const cloud = createCloud();
const server = serverOf([cloud.service]);
let base = "";
/** What each request meets on its way. */
let onRequest = (_address: string) => {};

beforeAll(async () => {
  await new Promise<void>((done) => server.listen(0, "localhost", done));
  base = `http://localhost:${(server.address() as AddressInfo).port}`;
  vi.stubEnv("EXPO_PUBLIC_LOCAL_SERVICES_URL", base);
  const { fetch } = globalThis;
  vi.stubGlobal("fetch", async (...call: Parameters<typeof fetch>) => {
    onRequest(String(call[0]));
    return fetch(...call);
  });
});
afterAll(() => {
  vi.unstubAllEnvs();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  server.closeAllConnections();
  server.close();
});

const noNetwork = () => {
  throw new TypeError("Network request failed");
};

/** The app as it is after a start. */
async function start() {
  vi.resetModules();
  await Promise.all(getApps().map(deleteApp));
  const [{ auth }, { useAppStore }, { useAccountQuestion }, { storage }, { setAppState }] =
    await Promise.all([
      import("./cloud"),
      import("@/store/appStore"),
      import("./accountChoice"),
      import("@/platform/storage/fake"),
      import("@/platform/appState/fake"),
    ]);
  const { signInForBackup, SignInCancelledError } = await import("./signIn");
  const { signOutBackup } = await import("./signOut");
  const { deleteBackupAccount } = await import("./deleteAccount");
  const { startWakeTokenRemoval } = await import("./wakeToken");
  await auth.authStateReady();
  const question = () => useAccountQuestion.getState().question;
  async function choose(sub: string | null): Promise<void> {
    await vi.waitFor(() => expect(question()).not.toBeNull());
    question()!.answer(question()!.people.find((person) => person.sub === sub) ?? null);
  }
  async function signIn(sub: string) {
    const [user] = await Promise.all([signInForBackup(), choose(sub)]);
    return user;
  }
  return {
    auth,
    storage,
    setAppState,
    useAppStore,
    question,
    choose,
    signIn,
    signInForBackup,
    SignInCancelledError,
    signOutBackup,
    deleteBackupAccount,
    startWakeTokenRemoval,
  };
}

type Room = "users" | "pushTokens";
const authOf = (uid: string) => ({ uid, provider: "google.com", token: {} });
const keptOf = (uid: string, room: Room) => toJson(cloud.database.read(authOf(uid), [room, uid]));
const plant = (uid: string, room: Room, json: unknown) =>
  cloud.database.write(authOf(uid), toChanges([room, uid], json, false));

beforeEach(() => {
  secrets.clear();
  onRequest = () => {};
  vi.spyOn(console, "warn").mockImplementation(() => {});
  vi.spyOn(console, "log").mockImplementation(() => {});
});

test("a sign-in outlasts a restart, in encrypted storage; calling it off says so", async () => {
  const { auth, signIn, signInForBackup, choose, SignInCancelledError, useAppStore } =
    await start();
  const calledOff = expect(signInForBackup()).rejects.toThrow(SignInCancelledError);
  await choose(null);
  await calledOff;
  const { uid } = await signIn("ann");
  expect(useAppStore.getState().backupProfileName).toBe("Ann");

  const { auth: again, signOutBackup } = await start();
  expect(again).not.toBe(auth);
  expect(again.currentUser).toMatchObject({ uid, displayName: "Ann" });
  await signOutBackup();
  expect((await start()).auth.currentUser).toBeNull();
  expect(secrets.size).toBe(0);
});

test("who signs out without a network is signed out; this phone's push token goes when there is one", async () => {
  const { auth, signIn, signOutBackup, storage } = await start();
  const { uid, refreshToken } = await signIn("bob");
  plant(uid, "pushTokens", { here: { token: "a" }, other: { token: "b" } });
  const marker = JSON.stringify({ uid, installId: "here" });
  await storage.setItem("pellmora.push.registered", marker);
  onRequest = noNetwork;
  await signOutBackup();
  expect(auth.currentUser).toBeNull();
  const { stored } = await import("@/platform/storage/fake");
  expect([...stored.values()].join()).not.toContain(refreshToken);

  const { startWakeTokenRemoval, setAppState } = await start();
  const stop = startWakeTokenRemoval();
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalledTimes(2));
  expect(keptOf(uid, "pushTokens")).toHaveProperty("here");
  onRequest = () => {};
  setAppState("active");
  await vi.waitFor(() => expect(keptOf(uid, "pushTokens")).toEqual({ other: { token: "b" } }));
  await vi.waitFor(() => expect(secrets.size).toBe(0));
  stop();
});

/** Cleo with a backup, whose sign-in is an hour old. */
async function startWithBackup() {
  const phone = await start();
  const { uid } = await phone.signIn("cleo");
  plant(uid, "users", { pins: ["one"] });
  plant(uid, "pushTokens", { here: { token: "a" } });
  await fetch(`${base}/cloud/people/cleo/age`, { method: "POST" });
  return { ...phone, uid };
}

test("deleting the account asks for a fresh login and takes all that the cloud has of it", async () => {
  const { uid, auth, deleteBackupAccount, choose } = await startWithBackup();
  await Promise.all([deleteBackupAccount(), choose("cleo")]);
  expect(auth.currentUser).toBeNull();
  expect([keptOf(uid, "users"), keptOf(uid, "pushTokens")]).toEqual([null, null]);
});

test("without a network or that login, nothing of the account is deleted", async () => {
  const { uid, auth, question, deleteBackupAccount, choose } = await startWithBackup();
  for (const [sub, reason] of [
    [null, "Sign-in cancelled"],
    ["ann", "auth/user-mismatch"],
  ] as const) {
    const failed = expect(deleteBackupAccount()).rejects.toThrow(reason);
    await choose(sub);
    await failed;
  }
  onRequest = noNetwork;
  await expect(deleteBackupAccount()).rejects.toThrow("network");
  expect(question()).toBeNull();

  expect(auth.currentUser?.uid).toBe(uid);
  expect(keptOf(uid, "users")).toEqual({ pins: ["one"] });
  expect(keptOf(uid, "pushTokens")).toHaveProperty("here");
});
