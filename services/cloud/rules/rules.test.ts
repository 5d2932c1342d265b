/*
 * Tests the access rules in two ways: the project's own rules file against a set of rallies, and a
 * small set of rules written here against the parser and evaluator. Each case builds a question
 * from a user, the data before and the data after, with the clock fixed at 1000, and asks mayRead
 * or mayWrite about one path. No database or connection is involved. In the tables, the last
 * column is mostly the expected answer.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { fromJson, toPath, withValue } from "../database/value.ts";
import { mayRead, mayWrite, parseRules, type Auth } from "./rules.ts";

const file = new URL("../../../database.rules.json", import.meta.url);
/**
 * The text is kept besides the parsed rules, because the test of priorities searches it.
 */
const rulesFile = readFileSync(file, "utf8");
const projectRules = parseRules(JSON.parse(rulesFile));

const signedIn = (uid: string): Auth => ({ uid, provider: "google.com", token: {} });
/**
 * Plain JSON goes through the same conversion as stored data, so an empty object becomes null and
 * a server timestamp becomes 1000.
 */
const question = (auth: Auth, before: unknown, after: unknown) => ({
  auth,
  now: 1000,
  before: fromJson(before, 1000),
  after: fromJson(after, 1000),
});

// Both trees are empty here, so the answer rests on the user and the path alone. Reading and
// writing must agree in each row. The parents "users" and "pushTokens" are refused even to a
// signed-in user, since access to them would include everybody's records.
test.each([
  ["ann", "users/ann", true],
  ["ann", "users/ann/pins/0/name", true],
  ["ann", "pushTokens/ann/phone", true],
  ["ann", "users/bob", false],
  ["ann", "users/bob/pins/0", false],
  ["ann", "pushTokens/bob", false],
  ["ann", "users", false],
  ["ann", "pushTokens", false],
  ["ann", "", false],
  ["ann", "anything/ann", false],
  [null, "users/ann", false],
  [null, "users", false],
  [null, "", false],
])("%s at /%s: %s", (uid, address, isAllowed) => {
  const asked = question(uid === null ? null : signedIn(uid), {}, {});
  expect(mayRead(projectRules, asked, toPath(address))).toBe(isAllowed);
  expect(mayWrite(projectRules, asked, toPath(address))).toBe(isAllowed);
});

/**
 * Ann is the host and a member, Bob is a member, and Cleo belongs to neither rally.
 */
const endsAt = (expiresAt: number) => ({
  meta: { owner: "ann", name: "Ann's", expiresAt },
  members: { ann: { name: "Ann" }, bob: { name: "Bob", batteryOptimized: true } },
  positions: { ann: { lat: 47, lng: 8 } },
  focus: { ann: { bob: 1500 } },
});
/**
 * With the clock at 1000, "on" still runs. "over" ends at exactly 1000, so its rows also check
 * that a rally counts as ended at the very moment of its end.
 */
const rallies = { rallies: { on: endsAt(2000), over: endsAt(1000) } };

// Only members read a running rally as a whole, and nobody in these rows reads one after its end.
// Its meta stays readable to any signed-in user here, even for a rally that has ended or doesn't
// exist.
test.each([
  ["bob", "on", true],
  ["cleo", "on", false],
  ["cleo", "on/members/cleo", false],
  ["cleo", "on/positions/ann", false],
  ["cleo", "on/meta", true],
  [null, "on/meta", false],
  ["bob", "over", false],
  ["bob", "over/meta", true],
  ["cleo", "none/meta", true],
  ["cleo", "", false],
])("%s reads the rally %s: %s", (uid, address, isAllowed) => {
  const asked = question(uid === null ? null : signedIn(uid), rallies, rallies);
  expect(mayRead(projectRules, asked, toPath(`rallies/${address}`))).toBe(isAllowed);
});

const position = { lat: 1, lng: 2 };
const HOUR_MS = 3_600_000;
/** A member's position with all optional fields. */
const fullPosition = {
  lat: -90,
  lng: 180,
  accuracy: 12.5,
  updatedAt: { ".sv": "timestamp" },
  fixedAt: 990,
  boostedUntil: 1500,
  battery: 80,
  charging: true,
};
/**
 * The name and the photo have lengths that must just be accepted; other tests try 301 and 4001
 * characters.
 */
const fullMember = {
  name: "n".repeat(300),
  photo: "p".repeat(4000),
  icon: "user",
  joinedAt: 1000,
  batteryOptimized: true,
  appVersion: "1.9.0",
  platform: "ios",
  osVersion: "26",
};
const fullMeta = { owner: "cleo", name: "C", createdAt: { ".sv": "timestamp" }, expiresAt: 2000 };

/**
 * Asks about a write as the database would: the value is put into the existing rallies, and the
 * rules see the whole tree that results. A null value removes the node.
 */
function mayWriteInRally(uid: string, address: string, value: unknown): boolean {
  const path = toPath(`rallies/${address}`);
  const asked = question(signedIn(uid), rallies, null);
  // Replaces the null given as the data after, which couldn't be built before the question had
  // converted the rallies.
  const after = withValue(asked.before, path, fromJson(value, 1000));
  return mayWrite(projectRules, { ...asked, after }, path);
}

// Several rows come in pairs around a limit. A request may last until 1000 + 3,600,000 =
// 3,601,000, and one millisecond more is refused. The host may move the end of "on" from 2000 back
// to 900 but not on to 2001. Removals have rows of their own, because leaving or withdrawing must
// still work when the matching write is refused, such as after the end.
test.each([
  ["joining", "cleo", "on/members/cleo", { name: "Cleo" }, true],
  ["joining after the end", "cleo", "over/members/cleo", { name: "Cleo" }, false],
  ["joining a missing rally", "cleo", "none/members/cleo", { name: "Cleo" }, false],
  ["a member without a name", "bob", "on/members/bob", { batteryOptimized: true }, false],
  ["adding somebody else", "bob", "on/members/cleo", { name: "Cleo" }, false],
  ["removing somebody else", "bob", "on/members/ann", null, false],
  ["leaving", "bob", "on/members/bob", null, true],
  ["leaving after the end", "bob", "over/members/bob", null, true],
  ["one's position", "bob", "on/positions/bob", position, true],
  ["one's position after the end", "bob", "over/positions/bob", position, false],
  ["a position without membership", "cleo", "on/positions/cleo", position, false],
  ["somebody else's position", "bob", "on/positions/ann", position, false],
  ["removing one's position after the end", "ann", "over/positions/ann", null, true],
  ["a full position", "bob", "on/positions/bob", fullPosition, true],
  ["a latitude in letters", "bob", "on/positions/bob", { lat: "1", lng: 2 }, false],
  ["a latitude beyond the pole", "bob", "on/positions/bob", { lat: 90.1, lng: 2 }, false],
  ["a longitude beyond 180°", "bob", "on/positions/bob", { lat: 1, lng: -180.1 }, false],
  ["a text instead of a position", "bob", "on/positions/bob", "here", false],
  ["a full member", "bob", "on/members/bob", fullMember, true],
  ["the battery flag alone", "bob", "on/members/bob/batteryOptimized", true, true],
  ["removing the battery flag", "bob", "on/members/bob/batteryOptimized", null, true],
  ["removing only one's name", "bob", "on/members/bob/name", null, false],
  ["a name of more than 300 characters", "bob", "on/members/bob", { name: "n".repeat(301) }, false],
  ["asking a member", "bob", "on/focus/ann/bob", 1000 + HOUR_MS, true],
  ["asking somebody who has left", "bob", "on/focus/cleo/bob", 1900, false],
  ["withdrawing a request after they have left", "bob", "on/focus/cleo/bob", null, true],
  ["asking for more than an hour", "bob", "on/focus/ann/bob", 1001 + HOUR_MS, false],
  ["asking in somebody's name", "bob", "on/focus/ann/ann", 1900, false],
  ["asking without membership", "cleo", "on/focus/ann/cleo", 1900, false],
  [
    "a rally name of more than 300 characters",
    "cleo",
    "new/meta",
    { owner: "cleo", name: "n".repeat(301), expiresAt: 2000 },
    false,
  ],
  ["a new rally", "cleo", "new/meta", fullMeta, true],
  ["a rally without an end", "cleo", "new/meta", { owner: "cleo", name: "C" }, false],
  [
    "a new rally for another",
    "cleo",
    "new/meta",
    { owner: "ann", name: "C", expiresAt: 2000 },
    false,
  ],
  ["taking a rally over", "bob", "on/meta", { owner: "bob", name: "B", expiresAt: 9000 }, false],
  ["its host ends it", "ann", "on/meta/expiresAt", 900, true],
  ["a member ends it", "bob", "on/meta/expiresAt", 900, false],
  ["its host extends it", "ann", "on/meta/expiresAt", 2001, false],
  ["its host reopens an ended one", "ann", "over/meta", endsAt(2000).meta, false],
])("in a rally, %s", (_, uid, address, value, isAllowed) => {
  expect(mayWriteInRally(uid, address, value)).toBe(isAllowed);
});

// Starts from records that the table above accepts as a whole, so a refusal here can only come
// from the one field that is changed.
test.each([
  ["cleo", "new/meta", fullMeta],
  ["bob", "on/members/bob", fullMember],
  ["bob", "on/positions/bob", fullPosition],
])("%s can write no long text or record to a field of %s", (uid, address, record) => {
  // Tries a text of 4001 characters and a nested record in each field in turn, and also in an
  // unknown field "other". A field is listed if either value gets through, so a failure names the
  // fields concerned.
  const accepted = [...Object.keys(record), "other"].filter((field) =>
    ["x".repeat(4001), { x: 1 }].some((value) =>
      mayWriteInRally(uid, address, { ...record, [field]: value }),
    ),
  );
  expect(accepted).toEqual([]);
});

// Only the hosted database has priorities, which can be texts of any length.
test("each field of a rally refuses a priority", () => {
  // The dot doesn't match line breaks, so each match is a rule that stands on one line of the
  // file.
  const checks = rulesFile.match(/"\.validate": ".*"/g)!;
  expect(checks.filter((check) => !check.includes("newData.getPriority() == null"))).toEqual([]);
});

/**
 * Independent of the project's rules, so these cases hold whatever the rules file says. Together
 * they use wildcards in paths and texts, parent(), arithmetic, methods with a list, and a
 * catch-all that refuses unlisted fields.
 */
const groups = parseRules({
  rules: {
    groups: {
      $id: {
        ".read":
          "root.child('groups/' + $id + '/members').hasChild(auth.uid) && data.child('endsAt').val() > now",
        endsAt: {
          ".write": "!data.exists() || data.parent().child('owner').val() === auth.uid",
          ".validate": "newData.isNumber() && newData.val() <= now + 60 * 60",
        },
        members: {
          $uid: {
            ".write": "$uid == auth.uid",
            ".validate": "newData.hasChildren(['name']) && newData.child('name').val().length < 5",
            name: { ".validate": "newData.isString()" },
            $other: { ".validate": false },
          },
        },
      },
    },
  },
});
const before = { groups: { g: { owner: "ann", endsAt: 2000, members: { ann: { name: "Ann" } } } } };
/**
 * The tree after the write holds nothing but this record. That is enough, as no rule above looks
 * at newData outside the node it belongs to.
 */
const member = (uid: string, record: unknown) => ({
  groups: { g: { members: { [uid]: record } } },
});

// The group of the third row ended at 900, before the clock of 1000, so even its member is
// refused. In the last row "auth.uid" has no answer, and the test expects a refusal rather than an
// error.
test.each([
  ["ann", before, true],
  ["bob", before, false],
  ["ann", { groups: { g: { endsAt: 900, members: { ann: { name: "Ann" } } } } }, false],
  [null, before, false],
])("%s reads a group only as a member, and only until its end", (uid, data, isAllowed) => {
  const asked = question(uid === null ? null : signedIn(uid), data, data);
  expect(mayRead(groups, asked, ["groups", "g"])).toBe(isAllowed);
});

// The end may be at most 1000 + 60 * 60 = 4600, so 4601 is refused. "Annie" has 5 characters where
// fewer than 5 are allowed; the rule of the name itself only asks for a text, so the refusal shows
// that rules above the written path are checked too. Removing a member passes although the
// record's rule demands a name, so validation doesn't apply to removals.
test.each([
  ["its owner moves the end", "ann", "endsAt", { groups: { g: { endsAt: 4600 } } }, true],
  ["not that far", "ann", "endsAt", { groups: { g: { endsAt: 4601 } } }, false],
  ["nobody else moves it", "bob", "endsAt", { groups: { g: { endsAt: 1500 } } }, false],
  ["a member of one's own", "bob", "members/bob", member("bob", { name: "Bob" }), true],
  ["not somebody else's", "bob", "members/ann", member("ann", { name: "Bob" }), false],
  ["a text in place of a record", "bob", "members/bob", member("bob", "Bob"), false],
  ["an unknown field", "bob", "members/bob", member("bob", { name: "Bob", x: 1 }), false],
  ["only an unknown field", "bob", "members/bob/x", member("bob", { x: 1 }), false],
  [
    "a name that is too long, by its own path",
    "ann",
    "members/ann/name",
    member("ann", { name: "Annie" }),
    false,
  ],
  ["removing oneself", "ann", "members/ann", {}, true],
])("writing: %s", (_, uid, address, after, isAllowed) => {
  const asked = question(signedIn(uid), before, after);
  expect(mayWrite(groups, asked, toPath(`groups/g/${address}`))).toBe(isAllowed);
});

// Mistakes must show when the file is parsed, not when a rule is first asked. A single "=" is no
// token, "auth != null &&" meets the end where an operand must stand, and "auth != null true"
// leaves a token over.
test.each([
  ["an unknown name", { ".read": "user.uid == 'ann'" }],
  ["an unknown method", { ".read": "data.isOpen()" }],
  ["newData in a read rule", { ".read": "newData.exists()" }],
  ["a wildcard of another path", { ".read": "$uid == auth.uid" }],
  ["an assignment", { ".read": "auth = null" }],
  ["half an expression", { ".read": "auth != null &&" }],
  ["text after the expression", { ".read": "auth != null true" }],
  ["an unknown type of rule", { ".raed": true }],
  ["a rule that is a number", { users: { ".write": 1 } }],
])("a file with %s is refused as a whole", (_, rules) => {
  expect(() => parseRules({ rules })).toThrow(SyntaxError);
});
