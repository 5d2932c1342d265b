import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { FoundPlace } from "@/search/service/placeSearch";
import { SearchError } from "@/search/service/SearchError";
import { createSearch, type Search } from "./createSearch";
import { isNearbyShown, shownPlaces } from "./shownPlaces";

interface Request {
  kind: "suggest" | "whole";
  query: string;
  answer: (names: string) => void;
  fail: (error: Error) => void;
}

const service = vi.hoisted(() => ({ requests: [] as Request[] }));

const placesNamed = (names: string): FoundPlace[] =>
  names
    .split(" ")
    .filter(Boolean)
    .map((title, index) => ({
      title,
      subtitle: "",
      coordinate: { latitude: 10 - index, longitude: 0 },
    }));

vi.mock(import("@/search/service/placeSearch"), () => {
  const ask = (kind: Request["kind"]) => (query: string) =>
    new Promise<FoundPlace[]>((resolve, reject) =>
      service.requests.push({
        kind,
        query,
        answer: (names) => resolve(placesNamed(names)),
        fail: reject,
      }),
    );
  return { searchAutocomplete: ask("suggest"), searchPlaces: ask("whole") };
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

const rest = (ms = 300) => vi.advanceTimersByTimeAsync(ms);
const asked = () => service.requests.map(({ kind, query }) => `${kind} ${query}`);
const state = () => search.store.getState();
const titles = () =>
  state()
    .places.map(({ title }) => title)
    .join(" ");

async function type(text: string) {
  search.edit(text);
  await rest();
  return service.requests.at(-1)!;
}

test("Typing asks once it rests, from two letters on", async () => {
  await type("b");
  search.edit("be");
  await rest(299);
  search.edit("ber ");
  await rest(299);
  expect(asked()).toEqual([]);
  await rest(1);
  search.edit("ber");
  await rest();
  expect(asked()).toEqual(["suggest ber"]);
});

test("A slow answer to an earlier text never replaces the list of a later one", async () => {
  const first = await type("ba");
  const second = await type("bas");
  second.answer("Basel");
  await rest(0);
  first.answer("Baghdad");
  await rest(0);
  expect(titles()).toBe("Basel");

  const third = await type("base");
  third.fail(new SearchError("rate", "429"));
  await rest(0);
  expect(state()).toMatchObject({ error: "rate", isSuggesting: false });
  await type("b");
  expect(state()).toMatchObject({ error: null, places: [] });
  expect(isNearbyShown(state())).toBe(true);
});

test("A whole search takes over from suggestions, and gives way to the next letters", async () => {
  const early = await type("bern");
  const searching = search.submit();
  await search.submit();
  expect(asked()).toEqual(["suggest bern", "whole bern"]);
  early.answer("Early");
  service.requests.at(-1)!.answer("Bern Berne");
  expect(await searching).toHaveLength(2);
  // Whatever is left of the text, its results stay until it is empty.
  await type("b");
  expect(titles()).toBe("Bern Berne");
  search.edit("bernx");
  await type("bern");
  expect(asked()).toHaveLength(2);
  expect(state().whole).toEqual({ query: "bern", isPending: false });

  search.edit("basel");
  const late = search.submit();
  const suggesting = await type("basel s");
  service.requests.find(({ query }) => query === "basel")!.answer("Late");
  expect(await late).toBeNull();
  suggesting.answer("");
  await rest(0);
  expect(isNearbyShown(state())).toBe(true);
});

test("A search that fails can be asked for again", async () => {
  search.edit("bern");
  const failing = search.submit();
  service.requests[0]!.fail(new Error("?"));
  expect(await failing).toBeNull();
  expect(state()).toMatchObject({ error: "other", whole: { query: "bern" }, places: [] });
  void search.submit();
  expect(asked()).toEqual(["whole bern", "whole bern"]);
  expect(state().error).toBeNull();

  service.requests[1]!.fail(new Error("?"));
  await rest(0);
  search.edit("berne");
  // Nobody knows yet that there is nothing.
  expect(isNearbyShown(state())).toBe(true);
});

test("Nearest first counts from where the places were asked for", () => {
  const places = placesNamed("far middle near");
  const names = (from: { latitude: number; longitude: number } | null) =>
    shownPlaces({ places, from }, "distance").map(({ title }) => title);
  expect(names({ latitude: 0, longitude: 0 })).toEqual(["near", "middle", "far"]);
  expect(names(null)).toEqual(["far", "middle", "near"]);
});
