/*
 * Feeds the model fixes on a line to the east and reads back metres from one origin. `peek` shows
 * the bare prediction, while `sample` also remembers its last result, so the order of its calls
 * matters.
 */
import { describe, expect, test } from "vitest";
import { metres, offsetBy } from "./localFrame";
import { type MotionFix, MotionModel, type RouteTrack } from "./MotionModel";

const ORIGIN = { latitude: 47, longitude: 8 };

function fix(eastM: number, at: number, fields: Partial<MotionFix> = {}): MotionFix {
  const place = offsetBy(ORIGIN, [eastM, 0]);
  return { ...place, at, speed: 5, course: 90, courseAccuracy: 10, ...fields };
}

const eastOf = (place: { latitude: number; longitude: number } | null) => metres(ORIGIN, place!)[0];

// At 5 m/s the prediction is capped at 1500 ms, so 3000 ms still gives 7.5 m. The last two rows
// lie just beyond the limits of 1.5 m/s and 35 degrees.
test.each([
  ["moves along the course", {}, 1000, 5],
  ["stops moving after 1.5 s", {}, 3000, 7.5],
  ["stays in place when slow", { speed: 1.4 }, 1000, 0],
  ["stays in place when the course is inaccurate", { courseAccuracy: 36 }, 1000, 0],
])("between two fixes the user %s", (_, fields, t, eastM) => {
  const model = new MotionModel();
  model.onFix(fix(0, 0, fields), null);
  expect(eastOf(model.peek(t))).toBeCloseTo(eastM, 2);
});

test("a user on a route stops at its end", () => {
  const model = new MotionModel();
  const track: RouteTrack = {
    alongM: 0,
    dir: 1,
    // The route runs north although the course is east, so the result also shows that the route
    // wins. 7 m of travel are cut to 3.
    pointAt: (alongM) => offsetBy(ORIGIN, [0, Math.min(3, alongM)]),
  };
  model.onFix(fix(0, 0), track);
  expect(metres(ORIGIN, model.peek(1400)!)[1]).toBeCloseTo(3, 3);
});

describe("a new fix behind the prediction", () => {
  function camera(secondFixM: number) {
    const model = new MotionModel();
    model.onFix(fix(0, 0), null);
    // `sample` rather than `peek`, so that the model has a camera position to hold when the second
    // fix arrives.
    const before = eastOf(model.sample(1000));
    model.onFix(fix(secondFixM, 1000), null);
    return { before, model };
  }

  // The fix at 1 m leaves an error of 4 m, which at first fades at about 8.9 m/s, faster than the
  // user's 5 m/s. `peek` therefore runs backwards for a while, and `sample` has to hold.
  test("fades the error out and never moves the camera back", () => {
    const { before, model } = camera(1);
    expect(eastOf(model.peek(1000))).toBeCloseTo(5, 2);
    // 2400 ms after the fix the fade has dropped below its minimum, leaving 1 m plus the capped
    // 7.5 m.
    expect(eastOf(model.peek(3400))).toBeCloseTo(8.5, 1);
    let last = before;
    for (let t = 1250; t < 4000; t += 250) {
      const next = eastOf(model.sample(t));
      expect(next).toBeGreaterThanOrEqual(last - 1e-6);
      last = next;
    }
  });

  // The error is 41.1 m, above the 40 m that are faded, so the model also forgets the last camera
  // position that would hold it back.
  test("is shown at once after a prediction that was far off", () => {
    const { model } = camera(-36.1);
    expect(eastOf(model.sample(1001))).toBeCloseTo(-36.1, 1);
  });
});
