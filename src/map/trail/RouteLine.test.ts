/*
 * Checks which ends of a route get a connector.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { routeConnectors } from "./RouteLine";

test("a route has connectors to the user and the pin from 15 m on", () => {
  const [first, last] = [
    { latitude: 47, longitude: 8 },
    { latitude: 47.01, longitude: 8 },
  ];
  // Bearing 90 leads east, across the northbound route.
  const off = (point: typeof first, distanceM: number) =>
    destinationPoint(point.latitude, point.longitude, 90, distanceM);
  const user = off(first, 15.1);
  // 14.9 m is too short for the pin; the route's end comes first.
  expect(routeConnectors([first, last], user, off(last, 14.9))).toEqual([[first, user]]);
});
