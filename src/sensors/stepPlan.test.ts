/*
 * Checks, against a fixed NOW, from when steps are available and which trails are to be read,
 * given up or waited for.
 */
import { expect, test } from "vitest";
import type { Trail } from "@/store/types";
import { planStepReads, stepHistoryStart } from "./stepPlan";

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;
const NOW = 100 * DAY_MS;

test.each([
  ["never subscribed", null, null],
  ["subscribed 3 days ago", NOW - 3 * DAY_MS, NOW - 3 * DAY_MS],
  ["subscribed 30 days ago", NOW - 30 * DAY_MS, NOW - 10 * DAY_MS],
])("%s", (_, since, start) => expect(stepHistoryStart(since, NOW)).toBe(start));

/**
 * Also the start of the history in the test below. A trail that starts exactly then still counts;
 * one that starts 1 ms earlier expires.
 */
const START = NOW - 3 * DAY_MS;

/** A trail that ended `endedMin` minutes ago. */
const trail = (pinId: string, endedMin: number, more: Partial<Trail> = {}): Trail => ({
  pinId,
  points: [],
  startedAt: START,
  endedAt: NOW - endedMin * MINUTE_MS,
  intervalM: 3,
  stepsPending: true,
  ...more,
});

test("a trail is read at once and again when its count is final; one older than the history expires", () => {
  const early = [trail("early", 2), trail("earlier", 3), trail("settled", 6)];
  const trails = [
    ...early,
    trail("new", 2),
    trail("too old", 6, { startedAt: START - 1 }),
    trail("counted", 6, { stepsPending: undefined }),
  ];
  const record = Object.fromEntries(trails.map((each) => [each.pinId, each]));
  // Trails are recognised by the identity of their `points` array, so `trail` has to create a new
  // one per call. "settled" is read despite being listed here, as its five minutes are over.
  // "early" and "earlier" wait until NOW + 3 and NOW + 2 minutes, and the sooner time wins.
  const readEarly = new WeakSet(early.map(({ points }) => points));
  expect(planStepReads(record, START, NOW, readEarly)).toEqual({
    read: ["settled", "new"],
    expire: ["too old"],
    nextSettleAt: NOW + 2 * MINUTE_MS,
  });
  expect(planStepReads(record, null, NOW, readEarly)).toEqual({
    read: [],
    expire: [],
    nextSettleAt: null,
  });
});
