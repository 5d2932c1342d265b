import { expect, test } from "vitest";
import { decideWake, describePriority, parseWakePush } from "./wakePush";

const DATA = { type: "rally-wake", rallyId: "ABCD2345", requesterUid: "bob", sentAt: "1700" };
const READ = { ...DATA, sentAt: 1700, requesterName: "" };

test.each([
  [
    { data: DATA, originalPriority: 1, priority: 2 },
    { ...READ, originalPriority: 1, priority: 2 },
  ],
  [
    { data: { dataString: JSON.stringify({ ...DATA, requesterName: "Bob" }) } },
    { ...READ, requesterName: "Bob" },
  ],
  [{ ...DATA, dataString: '{"rallyId":"OTHER234"}' }, READ],
  [{ ...DATA, dataString: "{" }, READ],
  [{ data: { ...DATA, sentAt: " " } }, null],
  [{ data: { ...DATA, sentAt: "now" } }, null],
  [{ data: { ...DATA, requesterUid: "" } }, null],
  [{ data: { ...DATA, type: "news" } }, null],
  [[DATA], null],
  [undefined, null],
])("the push %o is read as %o", (push, read) => {
  expect(parseWakePush(push)).toEqual(read);
});

test("a push counts for the active rally alone, while the phone shares, and once", () => {
  const at = { pushedRallyId: "A", activeRallyId: "A", isServiceLive: true, boostUntil: 0, now: 5 };
  expect(decideWake(at)).toBe("boost");
  expect(decideWake({ ...at, boostUntil: 6 })).toBe("already boosted");
  expect(decideWake({ ...at, isServiceLive: false })).toBe("ignored: no publisher");
  expect(decideWake({ ...at, activeRallyId: undefined })).toBe("ignored: not in this rally");
});

test.each([
  [1, 1, "HIGH"],
  [1, 2, "HIGH→NORMAL DOWNGRADED"],
  [undefined, 0, "UNKNOWN"],
  [undefined, undefined, "?"],
])("sent with priority %s and delivered with %s: %s", (originalPriority, priority, text) => {
  const push = { ...READ, type: "rally-wake" as const, originalPriority, priority };
  expect(describePriority(push)).toBe(text);
});
