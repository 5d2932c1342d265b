/*
 * Tests how the live target moves from one rally snapshot to the next. Each test feeds the
 * previous result back in, since both the kept name and the kept identity depend on it. `toBe`
 * checks for the same object, `toMatchObject` only for the listed fields.
 */
import { expect, test } from "vitest";
import { type RallySnapshot, readRally } from "@/rally/core/records";
import { LOCATING, nextLiveTarget } from "./liveTarget";

/**
 * The spaces around the name are there to be trimmed.
 */
const ANN = { name: " Ann Example ", icon: "dog", joinedAt: 1 };
/**
 * `fixedAt` lies before `updatedAt` here, so it is the time expected as `positionAt`.
 */
const HERE = { lat: 47, lng: 8, accuracy: 6, updatedAt: 2000, fixedAt: 1000 };

/**
 * Null leaves the member or the position out; Bob is in the rally in either case.
 */
const rally = (member: object | null, position: object | null): RallySnapshot =>
  readRally({ members: { ann: member, bob: { name: "Bob" } }, positions: { ann: position } });
const next = (before: typeof LOCATING, snapshot: RallySnapshot, uid = "ann") =>
  nextLiveTarget(before, snapshot, uid, "Member");

test("a member is a target from their first position until they leave the rally", () => {
  const silent = next(LOCATING, rally(ANN, null));
  expect(silent).toMatchObject({ status: "silent", name: "Ann Example", target: null });
  const live = next(silent, rally(ANN, HERE));
  expect(live).toMatchObject({ status: "live", positionAt: 1000 });
  expect(live.target).toMatchObject({
    id: "ann",
    latitude: 47,
    longitude: 8,
    accuracy: 6,
    avatarUri: null,
    avatarIcon: "dog",
  });
  // Their last position is no target any more; their name is still shown.
  expect(next(live, rally(null, HERE))).toMatchObject({
    status: "gone",
    name: "Ann Example",
    target: null,
  });
  // A member who stays but loses their position is "silent", not "gone".
  expect(next(live, rally(ANN, null))).toMatchObject({ status: "silent", target: null });
});

test("the target stays the same record until the member moves or looks different", () => {
  const live = next(LOCATING, rally(ANN, HERE));
  // The battery isn't part of the result, so even the whole record is kept.
  expect(next(live, rally(ANN, { ...HERE, battery: 40 }))).toBe(live);
  const later = next(live, rally(ANN, { ...HERE, lat: 47.0000005, fixedAt: 9000, accuracy: 9 }));
  // `fixedAt` lies after `updatedAt`, so the clock of her phone is ahead.
  expect(later).toMatchObject({ positionAt: 2000, accuracyM: 9 });
  // The move of 0.0000005° is half of the tolerated 0.000001°: the record is new because of time
  // and accuracy, but its target isn't.
  expect(later.target).toBe(live.target);
  // 0.00001° is ten times the tolerance, so this counts as a move.
  expect(next(live, rally(ANN, { ...HERE, lat: 47.00001 })).target?.latitude).toBe(47.00001);
  expect(next(live, rally({ ...ANN, name: "Anna" }, HERE)).target?.name).toBe("Anna");
});

test("a uid from a URL that names no member", () => {
  // The last two names exist on every plain object by inheritance; a simple lookup by key would
  // find something for them.
  for (const uid of ["nobody", "constructor", "__proto__"]) {
    expect(next(LOCATING, rally(ANN, HERE), uid)).toMatchObject({ status: "gone", name: "Member" });
  }
});
