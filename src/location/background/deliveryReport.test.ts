/*
 * Compares the report with exact text, and the battery drain with a history that contains several
 * runs. The entries are built from minutes after a fixed start. They are passed newest first, as
 * the report expects them.
 */
import { expect, test } from "vitest";
import type { DeliveryLogEntry } from "./deliveryLog";
import { deliveryReport, formatBatteryDrain } from "./deliveryReport";

const MINUTE_MS = 60_000;
/**
 * Local time, so the clock times in the expected text are the same in every time zone. Month 5 is
 * June.
 */
const START = new Date(2026, 5, 1, 9, 0, 0).getTime();

/** An entry so many minutes after the first. */
function entry(minutes: number, fields: Partial<DeliveryLogEntry> = {}): DeliveryLogEntry {
  const at = START + minutes * MINUTE_MS;
  return { at, epoch: "aaaa111", fg: false, battery: "ok", kind: "heartbeat", ...fields };
}

test("a line shows the time since the previous entry, a new process and the deliveries", () => {
  const fixes = { deliveries: 2, fixes: 25, fixAgeMs: 660_400 };
  // The process aaaa111 appears on both sides of bbbb222, so its return is marked as new again,
  // although the heading counts two processes.
  const entries = [
    entry(3, {
      kind: "backlog",
      ...fixes,
      detail: "held back for 11 min",
      level: 80,
      net: "wifi?",
    }),
    entry(0.5, { epoch: "bbbb222", kind: "start", detail: "again", fg: true }),
    entry(0, { level: 9, charging: true, battery: "optimized" }),
  ];
  expect(deliveryReport(entries).split("\n")).toEqual([
    "location delivery log — 3 entries across 2 processes, newest first (* = new process)",
    "  battery: no off-charger stretch long enough to measure",
    "  09:03:00    +150s  aaaa111* backlog   bg   80%  wifi?  ok         d=2 fix=25 age=660s — held back for 11 min",
    "  09:00:30     +30s  bbbb222* start     fg        ?      ok         again",
    "  09:00:00        —  aaaa111  heartbeat bg    9%+ ?      optimized  ",
  ]);
});

test("the battery drain is taken from the longest run without charging", () => {
  const levels = (from: number, ...all: number[]) =>
    all.map((level, index) => entry(from + index * 30, { level }));
  // The rise to 81 ends the first run. The next goes from minute 31 to 150 and from 81 to 77: 4 %
  // in 1.98 hours. The charger ends it, and the steep last run lasts only half an hour.
  const entries = [
    ...levels(0, 90, 80),
    entry(31, { level: 81 }),
    ...levels(60, 80, 79, 78, 77),
    entry(155, { level: 77, charging: true }),
    ...levels(300, 70, 40),
  ];
  expect(formatBatteryDrain(entries.toReversed())).toBe(
    "battery: 4% over 2.0h off charger = 2.0%/h (longest clean run)",
  );
});
