/*
 * Checks that createNewGroup adds a named group to the store and chooses it, and otherwise leaves
 * form and store alone.
 */
import { expect, test } from "vitest";
import { useAppStore } from "@/store/appStore";
import { createNewGroup } from "./newGroup";

test("a typed group is created and chosen when the form is saved", () => {
  const { groupId, newGroup } = createNewGroup({
    groupId: "old",
    newGroup: { name: " Huts ", color: "blue" },
  });
  // Takes the first group, so the store must have none before this test.
  const [group] = useAppStore.getState().groups;
  expect(group).toMatchObject({ id: groupId, name: "Huts", color: "blue" });
  expect(newGroup).toBeNull();
});

test.each([null, { name: " ", color: "blue" } as const])("%j creates no group", (newGroup) => {
  // The store is shared, and the test above leaves a group in it.
  useAppStore.setState({ groups: [] });
  expect(createNewGroup({ groupId: "old", newGroup }).groupId).toBe("old");
  expect(useAppStore.getState().groups).toEqual([]);
});
