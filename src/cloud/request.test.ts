/*
 * Checks how `request` times a large reply, with fake timers and a stubbed `fetch` whose body
 * arrives one byte at a time. A pause within the limit restarts the timeout, while a longer one
 * ends in the failure reply.
 */
import { afterEach, expect, test, vi } from "vitest";
import { request } from "./request";

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** Sends "é" in two parts, each after a number of seconds. */
function answerAfter(delaysS: readonly number[]): void {
  vi.stubGlobal("fetch", async (_: string, { signal }: { signal: AbortSignal }) => {
    const body = new ReadableStream({
      start(controller) {
        // Ends the pending read on a timeout; otherwise it would wait forever, since nothing is
        // enqueued after an abort.
        signal.addEventListener("abort", () => controller.error(signal.reason));
      },
      async pull(controller) {
        const [delayS, byte] = parts.shift() ?? [];
        if (delayS === undefined) return controller.close();
        await new Promise((resolve) => setTimeout(resolve, delayS * 1000));
        if (!signal.aborted) controller.enqueue(Uint8Array.of(byte!));
      },
    });
    // The character is split between its two UTF-8 bytes, so decoding each part alone would garble
    // it.
    const parts = delaysS.map((delayS, index) => [delayS, [0xc3, 0xa9][index]!] as const);
    return new Response(body);
  });
}

// With a limit of 10 s, 8 + 8 passes although it takes 16 s; 8 + 12 is aborted at 18 s.
test.each([
  ["takes longer than the timeout in all", [8, 8], { ok: true, status: 200, text: "é" }],
  ["stops arriving", [8, 12], { ok: false, status: 0, text: "" }],
])("a large reply that %s", async (_, delaysS, expected) => {
  vi.useFakeTimers();
  answerAfter(delaysS);
  const reply = request("https://example.org", {}, { timeoutMs: 10_000, isLarge: true });
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await reply).toEqual(expected);
});
