/*
 * Checks how database reads get their ID token, by counting token requests and reads at the sample
 * cloud. One test uses the running sign-in client, the other a client that never becomes ready.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { cloudWithPhone } from "./testCloud";

const { net, start: startApp, writeAs } = cloudWithPhone();

async function start() {
  const phone = await startApp();
  return { ...phone, ...(await import("@/cloud/rest")), ...(await import("./signOut")) };
}

/** Counts the requests from now on. */
function countRequests() {
  const count = { mints: 0, reads: 0 };
  net.onRequest = (address) => {
    if (address.includes("securetoken")) count.mints += 1;
    if (address.includes(".json")) count.reads += 1;
  };
  return count;
}

test("concurrent requests share one token; a refused one is minted again, once", async () => {
  const { signIn, restRead, signOutBackup } = await start();
  const { uid } = await signIn("ann");
  writeAs(uid, `users/${uid}`, { pins: 1 });
  const requests = countRequests();
  const path = `users/${uid}/pins`;
  const reads = await Promise.all([restRead(path), restRead(path), restRead(path)]);
  expect(reads).toEqual(Array(3).fill({ ok: true, value: 1 }));
  // With the client signed in, the credential starts without a token. The first read mints one and
  // the other two wait for the same promise.
  expect(requests).toEqual({ mints: 1, reads: 3 });
  expect(await restRead("users/other")).toEqual({ ok: false, reason: "unauthorized" });

  // The account was deleted on another device: its token is refused, and so is a new one.
  const { fetch } = globalThis;
  // Refuses database requests only; token requests still go through, so the mint after the refusal
  // is counted.
  vi.stubGlobal("fetch", async (...call: Parameters<typeof fetch>) =>
    String(call[0]).includes(".json") ? Response.json(null, { status: 401 }) : fetch(...call),
  );
  requests.mints = 0;
  expect(await restRead(path)).toEqual({ ok: false, reason: "unauthorized" });
  expect(requests.mints).toBe(1);
  vi.stubGlobal("fetch", fetch);

  await signOutBackup();
  requests.reads = 0;
  expect(await restRead(path)).toEqual({ ok: false, reason: "no-token" });
  expect(requests.reads).toBe(0);
});

test("until the sign-in client is ready, the sign-in that it has stored is used", async () => {
  const { signIn } = await start();
  const { uid } = await signIn("ann");
  writeAs(uid, `users/${uid}`, { pins: 1 });

  vi.resetModules();
  // This promise never resolves, so `rallyUser` keeps falling back on the stored user. The mock
  // must be set before the imports below, which then load against it.
  const auth = { currentUser: null, authStateReady: () => new Promise(() => {}) };
  vi.doMock("@/cloud/client", () => ({ auth }));
  onTestFinished(() => void vi.doUnmock("@/cloud/client"));
  const { loadPersistedRallyUser } = await import("@/cloud/credential");
  const { restRead } = await import("@/cloud/rest");
  const { signInIfNeeded } = await import("./signIn");
  const requests = countRequests();
  await loadPersistedRallyUser();
  expect(await restRead(`users/${uid}/pins`)).toEqual({ ok: true, value: 1 });
  // No mint is needed, because the stored token has more than the required minute left.
  expect(requests).toEqual({ mints: 0, reads: 1 });
  expect(await signInIfNeeded()).toBe(true);
});
