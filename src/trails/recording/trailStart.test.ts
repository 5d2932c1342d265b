import { expect, test } from "vitest";
import { examplePin } from "@/store/examplePin";
import type { Trail } from "@/store/types";
import { chooseTrailStart } from "./trailStart";

const HERE = { latitude: 0, longitude: 0 };
const pinAt = (metres: number, fields = {}) =>
  examplePin({ name: `${metres} m`, latitude: metres / 111_195, longitude: 0, ...fields });

test.each([
  ["no pin is close", [pinAt(51)], "newPin"],
  ["a pin is close", [pinAt(80), pinAt(49)], "startFromPin 49 m"],
  ["the nearest has a trail", [pinAt(49), pinAt(10)], "replaceTrail 10 m"],
  ["the nearest has expired", [pinAt(5, { expiresAt: 999 })], "newPin"],
])("start of a recording when %s", (_, pins, expected) => {
  const trails = { "10 m": {} as Trail };
  const start = chooseTrailStart(HERE, pins, trails, 50, 1000);
  expect(start.kind + ("pin" in start ? ` ${start.pin.name}` : "")).toBe(expected);
});
