/*
 * Runs one cache at a time through applyFilters: each row gives the search options, the fields
 * that differ from CACHE, and whether the cache passes.
 */
import { expect, test } from "vitest";
import { applyFilters } from "./applyFilters";
import type { Geocache } from "./geocache";
import type { GeocacheSearchOptions } from "./GeocacheProvider";

/**
 * Terrain 0 stands for a listing without a rating, so a minimum of 1 drops this cache, while
 * difficulty 3 passes a range of 3 to 3 because both ends count.
 */
const CACHE: Geocache = {
  id: "a",
  uid: "a",
  source: "opencaching",
  code: "a",
  name: "a",
  latitude: 1,
  longitude: 1,
  type: "letterbox",
  rawType: "",
  size: "small",
  status: "active",
  difficulty: 3,
  terrain: 0,
  hasFullDetail: false,
  descriptionIsHtml: false,
  fetchedAt: 0,
};

test.each([
  [{}, {}, true],
  [{ types: [], sizes: [] }, {}, true],
  [{ types: ["traditional"] }, {}, false],
  [{ types: ["traditional", "letterbox"] }, {}, true],
  [{ sizes: ["large"] }, {}, false],
  [{ difficultyMin: 3, difficultyMax: 3 }, {}, true],
  [{ difficultyMax: 2.5 }, {}, false],
  [{ terrainMin: 1 }, {}, false],
  [{}, { foundByUser: true }, true],
  [{ excludeFound: true }, { foundByUser: true }, false],
  [{ excludeFound: true }, {}, true],
  [{}, { status: "unknown" }, false],
  [{ activeOnly: false }, { status: "archived" }, true],
] satisfies [GeocacheSearchOptions, Partial<Geocache>, boolean][])(
  "a search for %o keeps a cache with %o: %s",
  (options, fields, isKept) => {
    expect(applyFilters([{ ...CACHE, ...fields }], options)).toHaveLength(isKept ? 1 : 0);
  },
);
