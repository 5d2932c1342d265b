import * as v from "valibot";
import { expect, test } from "vitest";
import { pinSchema } from "./schemas";

test("a pin keeps a geocache whose listing has no web page", () => {
  const geocache = {
    uid: "opencaching:de:OC1",
    code: "OC1",
    source: "opencaching",
    type: "traditional",
    difficulty: 1,
    terrain: 1.5,
    size: "small",
    postedCoordsOnly: false,
  };
  const pin = { id: "a", latitude: 1, longitude: 2, geocache };
  expect(v.parse(pinSchema, pin).geocache).toEqual(geocache);
});
