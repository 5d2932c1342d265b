import { expect, test } from "vitest";
import { getClockHour, getDirectionToken, nextDirection } from "./direction";

test.each([
  [0, "ahead", 12],
  [345, "ahead", 12],
  [15, "ahead", 1],
  [45, "ahead", 2],
  [46, "right", 2],
  [135, "right", 5],
  [180, "behind", 6],
  [225, "behind", 8],
  [300, "left", 10],
  [315, "left", 11],
  [-90, "left", 9],
  [720, "ahead", 12],
])("something at %d° lies %s, at %d o'clock", (relativeDeg, token, clockHour) => {
  expect(getDirectionToken(relativeDeg)).toBe(token);
  expect(getClockHour(relativeDeg)).toBe(clockHour);
  expect(nextDirection(null, relativeDeg)).toEqual({ token, clockHour });
});

test("the words stay while a hand trembles on an edge, and follow a real turn", () => {
  let direction = nextDirection(null, 43);
  const words = [46, 44, 47.9, 49, 46, 43, 41].map((relativeDeg) => {
    direction = nextDirection(direction, relativeDeg);
    return direction.token;
  });
  expect(words).toEqual(["ahead", "ahead", "ahead", "right", "right", "right", "ahead"]);
  expect(nextDirection({ token: "ahead", clockHour: 12 }, 343).clockHour).toBe(12);
  expect(nextDirection({ token: "ahead", clockHour: 12 }, 341).clockHour).toBe(11);
});
