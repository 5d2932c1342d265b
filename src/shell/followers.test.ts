/*
 * Checks which hidden keys survive when a rally ends or the groups are deleted. Each case prepares
 * the store, starts the followers, hides both keys and then makes one change.
 */
import { afterEach, expect, test } from "vitest";
import { RALLY_COMPASS_KEY, UNGROUPED_COMPASS_KEY } from "@/pins/filter/pinFilter";
import { useAppStore } from "@/store/appStore";
import { followFields } from "./followers";

const RALLY = { id: "ABCD2345", role: "member", name: "Ann's", expiresAt: 1 } as const;
const ALL_KEYS = [UNGROUPED_COMPASS_KEY, RALLY_COMPASS_KEY];

const store = () => useAppStore.getState();
const leaveRally = () => store().clearActiveRally();
const deleteGroups = () => store().groups.forEach(({ id }) => store().deleteGroup(id));

let stop = () => {};
// Unsubscribes before the reset, which would otherwise trigger the followers.
afterEach(() => {
  stop();
  useAppStore.setState(useAppStore.getInitialState());
});

test.each([
  ["a rally ends, without groups", false, true, leaveRally, []],
  ["a rally ends, with a group", true, true, leaveRally, [UNGROUPED_COMPASS_KEY]],
  ["the last group is deleted", true, false, deleteGroups, []],
  ["the last group is deleted during a rally", true, true, deleteGroups, ALL_KEYS],
])("what the pin filter still hides after %s", (_, hasGroup, isInRally, change, hidden) => {
  if (hasGroup) store().addGroup("Huts", "red");
  if (isInRally) store().setActiveRally(RALLY);
  // Must precede the hiding: the followers run at once when they start, and could show the keys
  // again before the change under test.
  stop = followFields();
  ALL_KEYS.forEach(store().toggleCompassGroupHidden);
  change();
  expect(store().hiddenCompassGroupIds).toEqual(hidden);
});
