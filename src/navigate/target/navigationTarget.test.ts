/*
 * Checks how URL parameters become a rally member or a place, and that malformed ones give null.
 */
import { expect, test } from "vitest";
import { memberTarget, placeTarget } from "./navigationTarget";

// The list stands for a parameter that is given twice. It fails the string check before
// `isRallyMember` is asked.
test.each([
  ["ABCD2345", "k3Xz_Q-9", true],
  ["dev-rally", "k3Xz", true],
  ["abcd2345", "k3Xz", false],
  ["ABCD2345/meta", "k3Xz", false],
  ["https://pellmora/ABCD2345", "k3Xz", false],
  ["", "k3Xz", false],
  ["ABCD2345", "", false],
  ["ABCD2345", "../k3Xz", false],
  ["ABCD2345", "k3.Xz", false],
  [["ABCD2345"], "k3Xz", false],
])("the rally %j and the uid %j are valid: %s", (rallyId, memberUid, isValid) => {
  expect(memberTarget({ rallyId, memberUid }) !== null).toBe(isValid);
});

test("a place becomes a target", () => {
  expect(placeTarget({ placeLat: "51.5", placeLng: "-0.12", placeName: "Bridge" })).toMatchObject({
    id: "place:51.5,-0.12",
    name: "Bridge",
    latitude: 51.5,
    longitude: -0.12,
  });
  // Zero is a valid coordinate, so the parser must not mistake it for a missing one. The missing
  // name becomes an empty text.
  expect(placeTarget({ placeLat: "0", placeLng: "0" })?.name).toBe("");
});

// `Number` would turn the blank texts into 0, and `91` lies beyond the range of latitudes.
test.each([
  [undefined, "8"],
  ["", ""],
  ["47", " "],
  ["north", "8"],
  ["91", "8"],
  ["Infinity", "8"],
  [["47", "48"], "8"],
])("%j, %j are no coordinates", (placeLat, placeLng) => {
  expect(placeTarget({ placeLat, placeLng })).toBeNull();
});
