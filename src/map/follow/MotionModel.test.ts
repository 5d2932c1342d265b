import { describe, expect, test } from "vitest";
import { metresBetween, movedBy } from "./localFrame";
import { type MotionFix, MotionModel, type RouteTrack } from "./MotionModel";

const ORIGIN = { latitude: 47, longitude: 8 };

function fix(eastM: number, at: number, fields: Partial<MotionFix> = {}): MotionFix {
  const place = movedBy(ORIGIN, [eastM, 0]);
  return { ...place, at, speed: 5, course: 90, courseAccuracy: 10, ...fields };
}

const eastOf = (place: { latitude: number; longitude: number } | null) =>
  metresBetween(ORIGIN, place!)[0];

test.each([
  ["goes on along its course", {}, 1000, 5],
  ["and no longer than a second and a half", {}, 3000, 7.5],
  ["stays where a slow one was", { speed: 1.4 }, 1000, 0],
  ["stays when the course is not sure", { courseAccuracy: 36 }, 1000, 0],
])("a user between two fixes %s", (_, fields, t, eastM) => {
  const model = new MotionModel();
  model.onFix(fix(0, 0, fields), null);
  expect(eastOf(model.position(t))).toBeCloseTo(eastM, 2);
});

test("on a line the user stops at its end", () => {
  const model = new MotionModel();
  const track: RouteTrack = {
    alongM: 0,
    dir: 1,
    pointAt: (alongM) => movedBy(ORIGIN, [0, Math.min(3, alongM)]),
  };
  model.onFix(fix(0, 0), track);
  expect(metresBetween(ORIGIN, model.position(1400)!)[1]).toBeCloseTo(3, 3);
});

describe("a new fix behind the prediction", () => {
  function camera(secondFixM: number) {
    const model = new MotionModel();
    model.onFix(fix(0, 0), null);
    const before = eastOf(model.sample(1000));
    model.onFix(fix(secondFixM, 1000), null);
    return { before, model };
  }

  test("fades its error out and never takes the camera back", () => {
    const { before, model } = camera(1);
    expect(eastOf(model.position(1000))).toBeCloseTo(5, 2);
    expect(eastOf(model.position(3400))).toBeCloseTo(8.5, 1);
    let last = before;
    for (let t = 1250; t < 4000; t += 250) {
      const next = eastOf(model.sample(t));
      expect(next).toBeGreaterThanOrEqual(last - 1e-6);
      last = next;
    }
  });

  test("is taken at once when the prediction was far off", () => {
    const { model } = camera(-36.1);
    expect(eastOf(model.sample(1001))).toBeCloseTo(-36.1, 1);
  });
});
