/*
 * Drives the search with fake timers and a mocked service that replies only when a test says so.
 * Each call is queued in `service.requests` with its own `answer` and `fail`, so tests can reply
 * late, out of order or not at all. After a reply, `wait(0)` lets the promises settle before the
 * state is read.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { LatLng } from "@/geo/types";
import type { PlaceResult, PlaceSuggestion } from "@/search/service/appleMaps";
import { AppleMapsError } from "@/search/service/AppleMapsError";
import { createSearch, isNearbyView, type Search } from "./createSearch";
import { orderResults } from "./searchResults";

interface Request {
  kind: "autocomplete" | "full";
  query: string;
  /**
   * Takes names separated by spaces; an empty string answers without places.
   */
  answer: (names: string) => void;
  fail: (error: Error) => void;
}

/**
 * Hoisted because `vi.mock` is moved to the top, where an ordinary constant would not be set yet.
 */
const service = vi.hoisted(() => ({ requests: [] as Request[] }));

/**
 * Fits both kinds of request. Latitudes fall by one per name: "far middle near" gives 10, 9 and 8.
 */
const placesNamed = (names: string): (PlaceResult & PlaceSuggestion)[] =>
  names
    .split(" ")
    .filter(Boolean)
    .map((name, index) => ({
      name,
      title: name,
      subtitle: "",
      coordinate: { latitude: 10 - index, longitude: 0 },
    }));

vi.mock(import("@/search/service/appleMaps"), () => {
  // Ignores the abort signal, so a cancelled request can still be answered and the search itself
  // has to drop the reply.
  const ask = (kind: Request["kind"]) => (query: string) =>
    new Promise<ReturnType<typeof placesNamed>>((resolve, reject) =>
      service.requests.push({
        kind,
        query,
        answer: (names) => resolve(placesNamed(names)),
        fail: reject,
      }),
    );
  return { searchAutocomplete: ask("autocomplete"), searchPlaces: ask("full") };
});

let search: Search;

beforeEach(() => {
  vi.useFakeTimers();
  service.requests = [];
  search = createSearch(() => null);
});
afterEach(() => {
  search.stop();
  vi.useRealTimers();
});

const wait = (ms = 300) => vi.advanceTimersByTimeAsync(ms);
const requested = () => service.requests.map(({ kind, query }) => `${kind} ${query}`);
const state = () => search.store.getState();
const titles = () =>
  state()
    .results.list.map(({ title }) => title)
    .join(" ");

/**
 * Returns the latest request. If the text starts none, that is an earlier one, or undefined.
 */
async function type(text: string) {
  search.updateQuery(text);
  await wait();
  return service.requests.at(-1)!;
}

test("autocomplete starts at two letters, 300 ms after the last change", async () => {
  await type("b");
  search.updateQuery("be");
  await wait(299);
  // Restarts the 300 ms, so nothing is sent even 598 ms after "be".
  search.updateQuery("ber ");
  await wait(299);
  expect(requested()).toEqual([]);
  await wait(1);
  // The same text once trimmed, so it starts no second timer.
  search.updateQuery("ber");
  await wait();
  expect(requested()).toEqual(["autocomplete ber"]);
});

test("a late answer to an earlier text doesn't replace newer suggestions", async () => {
  const first = await type("ba");
  const second = await type("bas");
  second.answer("Basel");
  await wait(0);
  // `second` aborted this request when it was sent, so the answer is dropped although it comes
  // last.
  first.answer("Baghdad");
  await wait(0);
  expect(titles()).toBe("Basel");

  const third = await type("base");
  third.fail(new AppleMapsError("rate", "429"));
  await wait(0);
  expect(state()).toMatchObject({ errorKind: "rate", isAutocompleting: false });
  // Below the minimum length, so the suggestions are cleared along with the error.
  await type("b");
  expect(state()).toMatchObject({ errorKind: null, results: { list: [] } });
  expect(isNearbyView(state())).toBe(true);
});

test("a full search replaces suggestions, and is cancelled by the next autocomplete", async () => {
  const early = await type("bern");
  const searching = search.runFullSearch("bern");
  // This text is already pending, so the call resolves with false at once and sends nothing.
  await search.runFullSearch("bern");
  expect(requested()).toEqual(["autocomplete bern", "full bern"]);
  early.answer("Early");
  service.requests.at(-1)!.answer("Bern Berne");
  expect(await searching).toBe(true);
  // One letter is no new search, so the results stay.
  await type("b");
  expect(titles()).toBe("Bern Berne");

  search.updateQuery("basel");
  // Clears the debounce of "basel", so no autocomplete for it follows.
  const late = search.runFullSearch("basel");
  const autocompleting = await type("basel s");
  service.requests.find(({ query }) => query === "basel")!.answer("Late");
  expect(await late).toBe(false);
  // Without places there are no suggestions, and the autocomplete has already dropped the pending
  // full search.
  autocompleting.answer("");
  await wait(0);
  expect(isNearbyView(state())).toBe(true);
});

// With 0 ms, the debounce of "bernx" is replaced before it ends, so only the full search is sent.
// With 300 ms, its autocomplete is the second request, and is aborted once the text is "bern"
// again.
test.each([
  ["at once", 0, 1],
  ["while suggestions are loading", 300, 2],
])("a letter that is taken back %s keeps the results of a full search", async (_, ms, count) => {
  search.updateQuery("bern");
  const searching = search.runFullSearch("bern");
  service.requests[0]!.answer("Bern");
  await searching;
  search.updateQuery("bernx");
  await wait(ms);
  await type("bern");
  expect(requested()).toHaveLength(count);
  // In the first case this is the full search again, whose promise is settled, so the answer does
  // nothing.
  service.requests.at(-1)!.answer("Bernxau");
  await wait(0);
  expect(titles()).toBe("Bern");
  expect(state()).toMatchObject({ fullSearch: { query: "bern" }, isAutocompleting: false });
});

test("a failed search can be started again", async () => {
  search.updateQuery("bern");
  const failing = search.runFullSearch("bern");
  service.requests[0]!.fail(new Error("?"));
  expect(await failing).toBe(false);
  expect(state()).toMatchObject({ errorKind: "other", fullSearch: { query: "bern" } });
  void search.runFullSearch("bern");
  expect(requested()).toEqual(["full bern", "full bern"]);
  // Needs no wait: the state is reset in the same step that sends the request.
  expect(state().errorKind).toBeNull();

  service.requests[1]!.fail(new Error("?"));
  await wait(0);
  search.updateQuery("berne");
  // Not "No matches": there was no answer yet.
  expect(isNearbyView(state())).toBe(true);
});

test("a retry repeats a request that failed or still waits for its reply", async () => {
  (await type("ber")).fail(new AppleMapsError("network", "Network request failed."));
  await wait(0);
  void search.retry();
  const repeated = service.requests[1]!;
  // The first retry is still waiting, which counts as no reply, so this one aborts it and sends a
  // third request.
  void search.retry();
  repeated.answer("Late");
  service.requests[2]!.answer("Bern");
  await wait(0);
  expect(state()).toMatchObject({ errorKind: null, hasSuggestions: true });
  expect(titles()).toBe("Bern");

  void search.runFullSearch("ber");
  const searching = search.retry();
  service.requests.at(-1)!.answer("Berlin");
  expect(await searching).toBe(true);
  expect(titles()).toBe("Berlin");
  // There was an answer and there is still no position, so nothing is repeated.
  expect(await search.retry()).toBe(false);
  expect(requested().slice(1)).toEqual([
    "autocomplete ber",
    "autocomplete ber",
    "full ber",
    "full ber",
  ]);
});

test("a search without a position is repeated until it succeeds with one", async () => {
  let position: LatLng | null = null;
  search = createSearch(() => position);
  (await type("bern")).answer("Bernville");
  await wait(0);
  await search.retry();
  position = { latitude: 47, longitude: 7 };
  void search.retry();
  // This retry keeps the old results, so its failure sets no error and `from` stays null, which
  // lets the next retry ask again.
  service.requests.at(-1)!.fail(new AppleMapsError("network", "Network request failed."));
  await wait(0);
  expect(titles()).toBe("Bernville");
  void search.retry();
  service.requests.at(-1)!.answer("Bern");
  await wait(0);
  // The results now have a position, so the count stays at three.
  await search.retry();
  expect(requested()).toHaveLength(3);
  expect(titles()).toBe("Bern");
});

test("results are sorted by distance from where the search was started", () => {
  const list = placesNamed("far middle near");
  const names = (from: { latitude: number; longitude: number } | null) =>
    orderResults({ list, from }, "distance").map(({ title }) => title);
  expect(names({ latitude: 0, longitude: 0 })).toEqual(["near", "middle", "far"]);
  expect(names(null)).toEqual(["far", "middle", "near"]);
});
