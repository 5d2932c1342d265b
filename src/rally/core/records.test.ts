import { expect, test } from "vitest";
import { parseFocus } from "./records";

const NOW = 1_800_000_000_000;
const inMinutes = (minutes: number) => NOW + minutes * 60_000;

test.each([
  [null, 0, []],
  [{ ann: inMinutes(5), bob: inMinutes(-1), cleo: "soon" }, inMinutes(5), ["ann"]],
  [{ ann: inMinutes(2), bob: inMinutes(10) }, inMinutes(10), ["ann", "bob"]],
  // More than an hour ahead is ignored.
  [{ ann: inMinutes(61), bob: Infinity }, 0, []],
])("requests for faster updates %o hold until %i", (record, latest, requesters) => {
  expect(parseFocus(record, NOW)).toEqual({ latest, requesters });
});
