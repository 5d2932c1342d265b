/*
 * Checks that one chosen route is kept at a time, found again only by the id and target it was set
 * with, and that its trail reaches the destination.
 */
import { expect, test } from "vitest";
import { getNavRoute, placeTargetId, routeToTrail, setNavRoute } from "./navRoute";
import type { DirectionsRoute } from "./service/types";

const route = {
  points: [
    { latitude: 47, longitude: 8 },
    { latitude: 47, longitude: 8.001 },
  ],
} as DirectionsRoute;

test("a route is found by its id and target until the next one is set", () => {
  const target = placeTargetId(51.5, -0.1275);
  expect(target).toBe("place:51.5,-0.1275");
  const first = setNavRoute(target, route);
  expect(getNavRoute(first, target)).toBe(route);
  expect(getNavRoute(first, "another")).toBeNull();
  expect(getNavRoute(undefined, target)).toBeNull();
  // The id ends in a counter, so it differs even within the same millisecond. Setting this route
  // also replaces the first, which can't be found afterwards.
  expect(setNavRoute("another", route)).not.toBe(first);
  expect(getNavRoute(first, target)).toBeNull();
});

// At latitude 47, 0.000005° of longitude is about 0.4 m, within the 1 m limit, so both points
// suffice; 0.00002° is about 1.5 m, which adds the destination as a third.
test.each([
  ["at the target", 8.001005, 2],
  ["beside it", 8.00102, 3],
])("a route that ends %s is extended if necessary", (_, longitude, count) => {
  const destination = { latitude: 47, longitude };
  const trail = routeToTrail("pin", route, destination, 5, 1000);
  expect(trail).toMatchObject({ pinId: "pin", startedAt: 1000, endedAt: 1000, drawn: true });
  expect(trail.points).toHaveLength(count);
  expect(trail.points.at(-1)).toMatchObject({ t: 1000, accuracy: null });
});
