/*
 * Checks that a request ends with the reason of whichever comes first, the caller's cancellation
 * or the timeout; the work itself never settles.
 */
import { expect, test } from "vitest";
import { orAborted, withinLimits } from "./index";

test.each([
  ["cancelled before it starts", 0, 10_000, "Cancelled"],
  ["cancelled while it runs", 5, 10_000, "Cancelled"],
  ["without an answer in time", 10_000, 5, "No answer within 5 ms"],
])("a request %s is aborted", async (_, cancelMs, timeoutMs, reason) => {
  const caller = new AbortController();
  const cancel = () => caller.abort(new Error("Cancelled"));
  // With 0 the signal is already aborted when `withinLimits` receives it, so no abort event
  // follows.
  const timer = cancelMs === 0 ? cancel() : setTimeout(cancel, cancelMs);
  const reply = withinLimits({ timeoutMs, signal: caller.signal }, (signal) =>
    orAborted(signal, new Promise(() => {})),
  );
  await expect(reply).rejects.toThrow(reason);
  clearTimeout(timer ?? undefined);
});
