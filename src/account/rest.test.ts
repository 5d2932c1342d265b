import { expect, test, vi } from "vitest";
import { cloudWithPhone } from "./cloudWithPhone";

const { net, start: startApp, plant } = cloudWithPhone();

async function start() {
  const phone = await startApp();
  return { ...phone, ...(await import("./rest")), ...(await import("./signOut")) };
}

/** Counts the requests from now on. */
function count() {
  const asked = { mints: 0, reads: 0 };
  net.onRequest = (address) => {
    if (address.includes("securetoken")) asked.mints += 1;
    if (address.includes(".json")) asked.reads += 1;
  };
  return asked;
}

test("concurrent requests share one token; a refused one is minted again, once", async () => {
  const { signIn, restRead, signOutBackup } = await start();
  const { uid } = await signIn("ann");
  plant(uid, `users/${uid}`, { pins: 1 });
  const asked = count();
  const path = `users/${uid}/pins`;
  const reads = await Promise.all([restRead(path), restRead(path), restRead(path)]);
  expect(reads).toEqual(Array(3).fill({ ok: true, value: 1 }));
  expect(asked).toEqual({ mints: 1, reads: 3 });
  expect(await restRead("users/other")).toEqual({ ok: false, reason: "unauthorized" });

  // The account was deleted elsewhere: its token is refused, and so is a new one.
  const { fetch } = globalThis;
  vi.stubGlobal("fetch", async (...call: Parameters<typeof fetch>) =>
    String(call[0]).includes(".json") ? Response.json(null, { status: 401 }) : fetch(...call),
  );
  asked.mints = 0;
  expect(await restRead(path)).toEqual({ ok: false, reason: "unauthorized" });
  expect(asked.mints).toBe(1);
  vi.stubGlobal("fetch", fetch);

  await signOutBackup();
  asked.reads = 0;
  expect(await restRead(path)).toEqual({ ok: false, reason: "no-token" });
  expect(asked.reads).toBe(0);
});
