/*
 * Checks publishToWearable through the fake bridge, whose `watch` lists the states it received and
 * can be told to fail. The key of the last published state lives in the module and outlasts a
 * test, so the order of calls matters: each expectation builds on what was sent before it.
 */
import { expect, test, vi } from "vitest";
import { watch } from "@/platform/wearable/fake";
import { examplePin } from "@/store/examplePin";
import { publishToWearable } from "./useWearableSync";

const TENT = examplePin({ id: "tent", name: "Tent", latitude: 47, longitude: 8, category: "camp" });
const FIELDS = { pins: [TENT], groups: [], unitSystem: "metric" as const };

test("a watch gets only changes of what it shows", async () => {
  const group = { id: "g", name: "Alps", color: "red", createdAt: 1, collapsed: false };
  // Already past its expiry, so it is left out, and the car after it gets sortOrder 1 instead of
  // 2.
  const expired = examplePin({ id: "old", expiresAt: Date.now() - 1 });
  const car = examplePin({ id: "car", name: "Car", category: "?", groupId: "g", accuracy: 5 });
  const fields = { pins: [TENT, expired, car], groups: [group], unitSystem: "metric" as const };
  publishToWearable(fields);
  expect(watch.received).toEqual([
    {
      pins: [
        { id: "tent", name: "Tent", lat: 47, lng: 8, sortOrder: 0, icon: expect.any(String) },
        {
          id: "car",
          name: "Car",
          lat: car.latitude,
          lng: car.longitude,
          sortOrder: 1,
          groupId: "g",
          icon: "map-pin",
          accuracyM: 5,
        },
      ],
      groups: [{ id: "g", name: "Alps", color: "red" }],
      units: "metric",
    },
  ]);
  // Neither notes and favorite nor the missing expired pin change what is sent, so the key stays
  // the same.
  publishToWearable({ ...fields, pins: [{ ...TENT, notes: "dry", favorite: true }, car] });
  // Nautical units reach the watch as metric, which it already has.
  publishToWearable({ ...fields, unitSystem: "nautical" });
  expect(watch.received).toHaveLength(1);
  publishToWearable({ ...fields, unitSystem: "imperial" });
  expect(watch.received).toHaveLength(2);
});

test("a failed publication is logged, and the next change publishes again", async () => {
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  watch.received = [];
  watch.failure = new Error("no watch");
  publishToWearable(FIELDS);
  // Same content as the failed call, so this returns before it reaches the bridge.
  publishToWearable(FIELDS);
  // The rejection is handled asynchronously, after both calls have returned.
  await vi.waitFor(() =>
    expect(warn).toHaveBeenCalledWith("[wearable-sync] publish failed: Error: no watch"),
  );
  expect(watch.received).toHaveLength(0);
  publishToWearable({ ...FIELDS, pins: [] });
  expect(watch.received).toHaveLength(1);
});
