/*
 * Checks how toGeocache turns a raw listing of one node into a Geocache, both in full and as a
 * search result.
 */
import { expect, test } from "vitest";
import { OKAPI_NODES } from "./okapiNodes";
import { OpencachingProvider } from "./OpencachingProvider";

const provider = new OpencachingProvider(OKAPI_NODES[1]!);

const LISTING = {
  code: "OC1",
  location: "47.5|8.25",
  type: "Quiz",
  status: "Archived",
  size2: "xlarge",
  description: "<img src='a.png'>",
  short_description: "A < B",
  latest_logs: [
    { uuid: "u", type: "Attended", date: "2024-05-01T00:00:00Z" },
    { type: "Published" },
  ],
};

// The plain short description is preferred to the HTML one, and "Attended" counts as a find. The
// second log has neither uuid nor date, so its id is built from the code and its index, and its
// time is 0.
test("a full listing is converted to a cache", () => {
  expect(provider.toGeocache(LISTING, true)).toMatchObject({
    uid: "opencaching:de:OC1",
    name: "OC1",
    latitude: 47.5,
    longitude: 8.25,
    type: "mystery",
    size: "large",
    status: "archived",
    difficulty: 0,
    hasSolvedCoordinates: false,
    description: "A < B",
    descriptionIsHtml: false,
    logs: [
      { id: "u", username: "?", type: "found", loggedAt: Date.UTC(2024, 4, 1) },
      { id: "OC1-log-1", type: "published", loggedAt: 0 },
    ],
  });
});

// A plain object used as a lookup table would find inherited members such as "constructor" and
// return a function instead of the fallback.
test("unknown words of a listing fall back, also the names of built-in members", () => {
  const [type, status, size2] = ["constructor", "valueOf", "toString"];
  const latest_logs = [{ type: "constructor" }];
  const cache = provider.toGeocache({ ...LISTING, type, status, size2, latest_logs }, true);
  expect(cache).toMatchObject({ type: "other", status: "unknown", size: "unknown" });
  expect(cache!.logs![0]!.type).toBe("other");
});

test("a search result has no details; listings without a position are dropped", () => {
  const summary = provider.toGeocache(LISTING, false);
  expect(summary).toMatchObject({ hasFullDetail: false, descriptionIsHtml: false });
  expect(summary).not.toHaveProperty("logs");
  // A location needs latitude and longitude, separated by "|"; with one number the result is null.
  expect(provider.toGeocache({ ...LISTING, location: "47.5" }, true)).toBeNull();
});
