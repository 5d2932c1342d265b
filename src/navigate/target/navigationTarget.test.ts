import { expect, test } from "vitest";
import { placeTarget } from "./navigationTarget";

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
