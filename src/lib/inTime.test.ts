/*
 * A promise that never settles runs into its 5 ms limit, while a resolved one passes its value
 * through.
 */
import { expect, test } from "vitest";
import { inTime } from "./inTime";

test("work that takes too long counts as failed", async () => {
  await expect(inTime(new Promise(() => {}), 5)).rejects.toThrow("Not done within 5 ms");
  await expect(inTime(Promise.resolve("photo"), 10_000)).resolves.toBe("photo");
});
