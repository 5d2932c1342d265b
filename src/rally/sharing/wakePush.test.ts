/*
 * Checks the pure functions behind a wake push: parsing what arrives, deciding whether to boost,
 * and describing the priority for the log. No push service or store is involved.
 */
import { expect, test } from "vitest";
import { decideWakeAction, describePriority, parseRallyWakePayload } from "./wakePush";

const DATA = { type: "rally-wake", rallyId: "ABCD2345", requesterUid: "bob", sentAt: "1700" };
/**
 * The expected result: `sentAt` has become a number and the missing name an empty string.
 * `toEqual` ignores undefined fields, so absent envelope values needn't be listed.
 */
const READ = { ...DATA, sentAt: 1700, requesterName: "" };

// Direct fields win over those in `dataString`, so `OTHER234` is dropped, and broken JSON counts
// as empty. A blank `sentAt` must be refused before conversion, since `Number(" ")` is 0.
test.each([
  [
    { data: DATA, originalPriority: 1, priority: "2", messageId: "m1" },
    { ...READ, originalPriority: 1, priority: 2, messageId: "m1" },
  ],
  [
    { data: { dataString: JSON.stringify({ ...DATA, requesterName: "Bob" }) } },
    { ...READ, requesterName: "Bob" },
  ],
  [{ ...DATA, dataString: '{"rallyId":"OTHER234"}' }, READ],
  [{ ...DATA, dataString: "{", data: null }, READ],
  [{ data: { ...DATA, sentAt: " " } }, null],
  [{ data: { ...DATA, sentAt: "now" } }, null],
  [{ data: { ...DATA, requesterUid: "" } }, null],
  [{ data: { ...DATA, type: "news" } }, null],
  [[DATA], null],
  [undefined, null],
])("the push %o is parsed to %o", (push, read) => {
  expect(parseRallyWakePayload(push)).toEqual(read);
});

test("a wake push boosts only for the active rally, with a running service and without a boost", () => {
  const input = {
    msgRallyId: "A",
    activeRallyId: "A",
    publisherRunning: true,
    boostUntil: 0,
    now: 5,
  };
  expect(decideWakeAction(input)).toEqual({ kind: "boost" });
  // The boost ends at 6 and now is 5, so it still runs.
  expect(decideWakeAction({ ...input, boostUntil: 6 })).toEqual({ kind: "already-boosted" });
  const ignored = (reason: string) => ({ kind: "ignore", reason });
  expect(decideWakeAction({ ...input, publisherRunning: false })).toEqual(ignored("no publisher"));
  expect(decideWakeAction({ ...input, activeRallyId: undefined })).toEqual(
    ignored("not in this rally"),
  );
});

// Code 0 has a label of its own, while a missing code gives "?".
test.each([
  [1, 1, "HIGH"],
  [1, 2, "HIGH→NORMAL DOWNGRADED"],
  [undefined, 0, "UNKNOWN"],
  [undefined, undefined, "?"],
])("sent with priority %s and delivered with %s: %s", (originalPriority, priority, text) => {
  const push = { ...READ, type: "rally-wake" as const, originalPriority, priority };
  expect(describePriority(push)).toBe(text);
});
