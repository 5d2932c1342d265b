/*
 * Checks that only errors and warnings whose text reports a failed connection count as offline
 * messages, in any letter case.
 */
import { expect, test } from "vitest";
import { isOfflineMessage } from "./engineLog";

test.each([
  ["warn", "Request TIMED OUT", true],
  ["error", "Unable to resolve host tiles.example", true],
  ["error", "connection refused", true],
  ["info", "gone offline", false],
  ["warn", "layer 'park' has an unknown property", false],
])("%s: %s", (level, message, isOffline) => {
  expect(isOfflineMessage({ level, tag: "Mbgl-HttpRequest", message })).toBe(isOffline);
});
