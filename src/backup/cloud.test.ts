/*
 * Merges against a stubbed fetch on fake timers: an answer that takes 120 seconds must still come
 * within the 180 allowed for a write.
 */
import { expect, test, vi } from "vitest";
import { orAborted } from "@/platform/network";
import { backupCloud } from "./cloud";

vi.mock("@/cloud/client", () => ({ auth: {} }));
vi.mock("@/cloud/credential", () => ({ idToken: async () => "token" }));

test("sending a large backup may take two minutes", async () => {
  vi.useFakeTimers();
  vi.stubGlobal("fetch", async (_: string, { signal }: RequestInit) => {
    await orAborted(signal!, new Promise((done) => setTimeout(done, 120_000)));
    return new Response();
  });
  // Attached before the clock moves, so that a rejection meanwhile finds a handler.
  const sent = expect(backupCloud("ann").merge({})).resolves.toBeUndefined();
  await vi.advanceTimersByTimeAsync(120_000);
  await sent;
});
