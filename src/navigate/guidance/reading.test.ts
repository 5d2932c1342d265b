import { describe, expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { buildPathIndex } from "@/geo/trailPath";
import { getDirectionToken } from "./direction";
import { NEW_GUIDANCE, readGuidance, type Situation } from "./reading";

const TARGET = { latitude: 47, longitude: 8, accuracy: 4 };

/** Metres south and east of the target. */
function at(southM: number, eastM = 0) {
  const { latitude, longitude } = destinationPoint(TARGET.latitude, TARGET.longitude, 180, southM);
  return destinationPoint(latitude, longitude, 90, eastM);
}

function situation(more: Partial<Situation>): Situation {
  return {
    target: TARGET,
    trail: null,
    user: at(300),
    accuracyM: 5,
    attitude: { headingDeg: 0, accuracy: 3, isSeenFromBelow: false },
    hasCompass: true,
    nowMs: 0,
    handoffDeg: 45,
    approach: null,
    ...more,
  };
}

test("on a trail the words name where the arrow points, not where the trail ends", () => {
  // From the target to the east, then round a corner to the south.
  const points = [at(0), at(0, 200), at(600, 200)];
  const trail = {
    points,
    pathIndex: buildPathIndex(points),
    destination: "start",
    enterM: 50,
    direct: false,
  } as const;
  const seen = [500, 20, 5, 0].map((southM) => {
    const reading = readGuidance(situation({ trail, user: at(southM, 200) }), NEW_GUIDANCE);
    const { token } = reading.memory.direction!;
    expect(token).toBe(getDirectionToken(reading.aimDeg!));
    return [token, Math.round(reading.leg.distanceM)];
  });
  expect(seen).toEqual([
    ["ahead", 700],
    ["ahead", 220],
    ["left", 205],
    ["left", 200],
  ]);
});

describe("who stands on the target", () => {
  test("is told so, and of no direction, while the position trembles", () => {
    let memory = NEW_GUIDANCE;
    for (let second = 0; second < 60; second++) {
      const user = at(5 * Math.sin(second * 2.4), 5 * Math.cos(second * 1.7));
      memory = readGuidance(situation({ user, nowMs: second * 1000 }), memory).memory;
      expect(memory.direction).toBeNull();
      expect(memory.uncertainty).toMatchObject({ isHere: true, isDotMode: true });
    }
    memory = readGuidance(situation({ user: at(20), nowMs: 60_000 }), memory).memory;
    expect(memory.direction?.token).toBe("ahead");
    expect(memory.uncertainty.isHere).toBe(false);
  });

  test("isn't one who is near with a bad signal: no direction is known, nor an arrival", () => {
    const { memory } = readGuidance(situation({ user: at(40), accuracyM: 60 }), NEW_GUIDANCE);
    expect(memory.direction).toBeNull();
    expect(memory.uncertainty).toMatchObject({ isHere: false, isDotMode: true });
  });

  test("isn't one who is near a place that was marked badly: they are led on to it", () => {
    const target = { ...TARGET, accuracy: 65 };
    const near = readGuidance(situation({ target, user: at(40) }), NEW_GUIDANCE).memory;
    expect(near.direction?.token).toBe("ahead");
    expect(near.uncertainty).toMatchObject({ isDotMode: false, arcHalfAngleDeg: 90 });
    const there = readGuidance(situation({ target, user: at(14) }), near).memory;
    expect(there.uncertainty).toMatchObject({ isHere: true, isDotMode: true });
  });

  test("stays there while a bad signal trembles", () => {
    let memory = NEW_GUIDANCE;
    const isHere = [14, 19, 16, 21, 24].map((southM) => {
      ({ memory } = readGuidance(situation({ user: at(southM), accuracyM: 20 }), memory));
      return memory.uncertainty.isHere;
    });
    expect(isHere).toEqual([true, true, true, true, false]);
  });
});

test("without a heading there is neither arrow nor word, and the distance stays", () => {
  const reading = readGuidance(situation({ attitude: null, hasCompass: false }), NEW_GUIDANCE);
  expect(reading).toMatchObject({ aimDeg: null, memory: { direction: null } });
  expect(reading.distanceM).toBeCloseTo(300);
});
