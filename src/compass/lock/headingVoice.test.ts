/*
 * Feeds the voice one heading per simulated second and checks which steps are to be announced.
 */
import { expect, test } from "vitest";
import { createHeadingVoice } from "./headingVoice";
import { STATE } from "./readout";

test("a heading is announced once the phone is at rest, after a turn of at least 10°", () => {
  const listen = createHeadingVoice();
  // 358 is exactly 3° from 355, which isn't rest yet. 61 is announced; 54 is at rest again, but
  // only 7° from it.
  const news = [355, 358, 30, 60, 61, 62, 55, 54].map((deg) => listen(deg, null).isDue);
  expect(news).toEqual([false, false, false, false, true, false, false, false]);
});

test("a change between on and off course is announced, the lock itself is not", () => {
  const listen = createHeadingVoice();
  const heard = [0, 0, 13, 13, 8, 8].map((deg, second) => listen(deg, second === 0 ? null : 0));
  expect(heard.map(({ readout }) => readout)).toEqual([
    STATE.UNLOCKED,
    STATE.ON_COURSE,
    STATE.TURN_LEFT,
    STATE.TURN_LEFT,
    STATE.ON_COURSE,
    STATE.ON_COURSE,
  ]);
  // The last step is due despite a turn of only 5°, because the readout has changed.
  expect(heard.map(({ isDue }) => isDue)).toEqual([false, false, false, true, false, true]);
});

test("a turn within a second after the lock is announced", () => {
  const listen = createHeadingVoice();
  listen(90, null);
  // The lock at 90 counts as announced on course, not the 120 of that second.
  expect([120, 120, 120].map((deg) => listen(deg, 90).isDue)).toEqual([false, true, false]);
});
