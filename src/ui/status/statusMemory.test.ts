/*
 * Runs `StatusMemory` through the life of an issue: shown, ended, settling, collapsed and back
 * again. The `screen` helper plays the part of the component and logs each render as "banners |
 * pills", so a test can look at the first render after a change as well as the last.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { StatusIssue } from "./StatusIssue";
import { StatusMemory } from "./statusMemory";

// Settle times depend on both `performance.now()` and `setTimeout`, so the two must advance
// together.
beforeEach(() => {
  vi.useFakeTimers();
});

const issue = (key: string, more: Partial<StatusIssue> = {}): StatusIssue => ({
  key,
  active: true,
  severity: "warning",
  message: key,
  pillIcon: "compass",
  ...more,
});

/** Renders its issues like a screen: again after each change of the memory. */
function screen() {
  const memory = new StatusMemory();
  const drawn: string[] = [];
  let issues: StatusIssue[] = [];
  const text = (list: StatusIssue[]) => list.map((shown) => shown.key).join(" ");
  const draw = () => {
    const { banners, pills } = memory.arrange(issues, memory.getVersion());
    drawn.push(`${text(banners)} | ${text(pills)}`);
  };
  memory.subscribe(draw);
  return {
    memory,
    // Draws before `observe`, as a render comes before its layout effect. Entry 0 is therefore
    // what the user would see first, and the last entry includes any redraw that `observe` set
    // off.
    show(...next: StatusIssue[]) {
      issues = next;
      // Emptied in place, because `draw` and `after` hold on to the same array.
      drawn.length = 0;
      draw();
      memory.observe(issues);
      return drawn;
    },
    // With 0 ms it just reads the latest render, since `collapse` and `expandAll` redraw
    // synchronously.
    after(ms: number) {
      vi.advanceTimersByTime(ms);
      return drawn.at(-1);
    },
  };
}

test("a flickering banner stays for its settle time from when it was first seen", () => {
  const on = issue("gps", { settleMs: 3000 });
  const off = { ...on, active: false };
  const flicker = screen();
  flicker.show(on);
  flicker.after(1000);
  // The issue is shown in every render, without a gap.
  expect(new Set(flicker.show(off))).toEqual(new Set(["gps | "]));
  flicker.after(500);
  flicker.show(on);
  flicker.after(500);
  // 2000 ms have passed since the first sighting, so 1000 of the 3000 remain; the short return at
  // 1500 ms didn't restart the count.
  flicker.show(off);
  expect(flicker.after(999)).toBe("gps | ");
  expect(flicker.after(1)).toBe(" | ");

  const lasting = screen();
  lasting.show(on);
  lasting.after(5000);
  // After 5000 ms as a banner the settle time is used up, so the issue is gone in the very first
  // render.
  expect(lasting.show(off)[0]).toBe(" | ");

  const unsettled = screen();
  unsettled.show(issue("sensors"));
  expect(unsettled.show(issue("sensors", { active: false }))[0]).toBe(" | ");
});

test("a collapsed issue stays in the pill for its full settle time, then starts afresh", () => {
  const on = issue("gps", { settleMs: 3000 });
  const home = screen();
  home.show(on);
  home.memory.collapse("gps");
  home.after(10_000);
  // Time spent collapsed doesn't count: the full 3000 ms start now, despite the 10 seconds before.
  expect(home.show({ ...on, active: false }).at(-1)).toBe(" | gps");
  expect(home.after(2999)).toBe(" | gps");
  expect(home.after(1)).toBe(" | ");
  expect(home.show(on).at(-1)).toBe("gps | ");
  home.memory.collapse("gps");
  expect(home.after(0)).toBe(" | gps");
  home.memory.expandAll();
  expect(home.after(0)).toBe("gps | ");
});

test("a collapsed issue comes back as a banner only when its level rises", () => {
  const compass = screen();
  compass.show(issue("heading", { level: 0 }));
  compass.memory.collapse("heading");
  expect(compass.show(issue("heading", { level: 2 })).at(-1)).toBe("heading | ");
  // Collapsing again stores level 2, so neither 1 nor a return to 2 exceeds it.
  compass.memory.collapse("heading");
  expect(compass.show(issue("heading", { level: 1 })).at(-1)).toBe(" | heading");
  expect(compass.show(issue("heading", { level: 2 })).at(-1)).toBe(" | heading");
});

test("keys can contain any character", () => {
  const map = screen();
  map.show(issue("a:0|b"));
  map.memory.collapse("a:0|b");
  // Levels joined into a string would read "a:0|b:0" for both lists. The change would go
  // unnoticed, and the old key would still be collapsed in the next step.
  expect(map.show(issue("a"), issue("b")).at(-1)).toBe("a b | ");
  expect(map.show(issue("a:0|b")).at(-1)).toBe("a:0|b | ");
});

test("the list of pills keeps its identity until something visible changes", () => {
  const { memory, show } = screen();
  show(issue("a"));
  memory.collapse("a");
  const { pills } = memory.arrange([issue("a")], 0);
  expect(pills).toHaveLength(1);
  // A new `onPress` isn't a visible change, so the earlier array is returned.
  expect(memory.arrange([issue("a", { onPress: () => {} })], 0).pills).toBe(pills);
  expect(memory.arrange([issue("a", { severity: "critical" })], 0).pills).not.toBe(pills);
});
