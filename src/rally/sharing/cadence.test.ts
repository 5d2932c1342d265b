/*
 * Checks how long a new position waits, given the elapsed time and a move that has to exceed the
 * doubled inaccuracy.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { resolveRallyProfile } from "@/rules/rally";
import { waitMs } from "./cadence";

const FROM = { latitude: 46.56, longitude: 7.89 };

// In normal mode 240 s − 200 s leaves 40 s; at ± 80 m the move must reach 160 m, so 150 m still
// waits.
test.each([
  ["normal", 200, 50, 5, 40],
  ["normal", 200, 150, 20, 0],
  ["normal", 200, 150, 80, 40],
  ["normal", 241, 0, 5, 0],
  ["boost", 7, 500, 5, 1],
  ["boost", 8, 0, 5, 0],
] as const)(
  "%s, %i s after the last position and %i m on (± %i m): waits %i s",
  (mode, elapsedS, movedM, accuracyM, waitS) => {
    const waiting = waitMs({
      profile: resolveRallyProfile(mode),
      elapsedMs: elapsedS * 1000,
      from: FROM,
      at: destinationPoint(FROM.latitude, FROM.longitude, 90, movedM),
      accuracyM,
    });
    expect(waiting).toBe(waitS * 1000);
  },
);
