import { expect, test } from "vitest";
import { memberTarget, placeTarget } from "./navigationTarget";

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
])("an address with the rally %j and %j may mean somebody: %s", (rallyId, memberUid, mayBe) => {
  expect(memberTarget({ rallyId, memberUid }) !== null).toBe(mayBe);
});

test("a place is led to like a pin", () => {
  expect(placeTarget({ placeLat: "51.5", placeLng: "-0.12", placeName: "Bridge" })).toMatchObject({
    id: "place:51.5,-0.12",
    name: "Bridge",
    latitude: 51.5,
    longitude: -0.12,
  });
  expect(placeTarget({ placeLat: "0", placeLng: "0" })?.name).toBe("");
});

test.each([
  [undefined, "8"],
  ["", ""],
  ["47", " "],
  ["north", "8"],
  ["91", "8"],
  ["Infinity", "8"],
  [["47", "48"], "8"],
])("%j, %j is no place", (placeLat, placeLng) => {
  expect(placeTarget({ placeLat, placeLng })).toBeNull();
});
