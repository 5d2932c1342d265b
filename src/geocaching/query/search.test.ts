/*
 * Drives createCacheSearch down to a stubbed fetch, which logs each request and answers it from a
 * queue per node. A test fills the queues, calls find or loadMore, and then reads the store and
 * the log. Both nodes are asked in a new search, so a test that cares about only one can leave the
 * other's queue empty. The modules are loaded afresh for each test, after the keys are set.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { GeocacheQuery } from "./createCacheSearch";

const QUERY: GeocacheQuery = {
  center: { latitude: 47, longitude: 8 },
  radiusKm: 10,
  options: {
    types: ["mystery"],
    sizes: ["small", "large"],
    difficultyMin: 1,
    difficultyMax: 3,
    terrainMin: 1,
    terrainMax: 5,
  },
};

/**
 * An Error makes fetch reject as it does without a connection; "silence" leaves the request open
 * until its signal is aborted.
 */
type Answer = Response | Error | "silence";

interface Request {
  /** The node by its key. */
  node: string;
  method: string;
  query: URLSearchParams;
  search: Record<string, unknown>;
}

let requests: Request[];
/** Replies of each node, in order. */
let answers: Record<string, Answer[]>;

/**
 * The digit of the code sets the latitude: "A2" lies at 47.02, and one step of 0.01° is about 1.1
 * km. The same code from both nodes would give the same place and name.
 */
function listing(code: string, name = code) {
  // Far enough from each other to stay apart.
  const latitude = 47 + (code.charCodeAt(1) - 48) / 100;
  return {
    code,
    name,
    location: `${latitude}|8`,
    type: "Quiz",
    status: "Available",
    difficulty: 2,
    terrain: 2,
    size2: "small",
  };
}

const page = (codes: string[], more = false) =>
  Response.json({ results: Object.fromEntries(codes.map((code) => [code, listing(code)])), more });

// Resetting the modules makes the import in open() evaluate them again, so that keys read at load
// time are the ones stubbed here. The keys "a" and "b" also serve as the names of the nodes in the
// log and the queues.
beforeEach(() => {
  vi.resetModules();
  vi.spyOn(console, "warn").mockImplementation(() => {});
  vi.stubEnv("EXPO_PUBLIC_OKAPI_KEY_PL", "a");
  vi.stubEnv("EXPO_PUBLIC_OKAPI_KEY_DE", "b");
  requests = [];
  answers = { a: [], b: [] };
  vi.stubGlobal("fetch", async (address: string, { signal }: { signal: AbortSignal }) => {
    const { pathname, searchParams: query } = new URL(address);
    const node = query.get("consumer_key")!;
    const method = pathname.replace("/okapi/services/", "");
    const search = JSON.parse(query.get("search_params") ?? "{}") as Record<string, unknown>;
    requests.push({ node, method, query, search });
    // A node whose queue has run out answers with an empty last page.
    const answer = answers[node]!.shift() ?? page([]);
    if (answer instanceof Error) throw answer;
    if (answer !== "silence") return answer;
    return new Promise((_, reject) => {
      signal.addEventListener("abort", () => reject(signal.reason as Error));
    });
  });
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

/**
 * The import has to wait until beforeEach has set the keys and fetch; a static import would run
 * before them.
 */
async function open() {
  const { createCacheSearch } = await import("./createCacheSearch");
  const search = createCacheSearch();
  const { getState } = search.store;
  return {
    ...search,
    state: getState,
    codes: () => getState().caches.map(({ code }) => code),
    missing: () => getState().partialErrors.map(({ providerId }) => providerId),
    settled: () => vi.waitFor(() => expect(getState().pending).toBeNull()),
    // Empties the log as it reads it, so each call tells only the requests since the last one.
    // "a50" is a request to node a from offset 50.
    asked: () =>
      requests.splice(0).map(({ node, search: { offset } }) => `${node}${offset as number}`),
  };
}

// Terrain from 1 to 5 is the full range and isn't sent, while "large" also asks for "xlarge".
test("a search sends the filters to the nodes", async () => {
  const { find } = await open();
  expect(await find(QUERY)).toBe(true);
  const [{ method, search }] = requests as [Request];
  expect(method).toBe("caches/shortcuts/search_and_retrieve");
  expect(search).toEqual({
    center: "47|8",
    radius: 10,
    limit: 50,
    offset: 0,
    type: "Quiz",
    size2: "small|large|xlarge",
    difficulty: "1-3",
  });
});

// A2 comes again on the second page but is shown once. A3 is nearer than B4 and still follows it,
// because later pages are appended to what is shown.
test('"more" asks only nodes with further results, and adds no duplicates', async () => {
  const { find, loadMore, settled, asked, codes, state } = await open();
  answers = { a: [page(["A1", "A2"], true), page(["A2", "A3"])], b: [page(["B4"])] };
  await find(QUERY);
  await settled();
  expect(asked()).toEqual(["a0", "b0"]);
  expect(state().nextCursor).toBeDefined();

  loadMore();
  await settled();
  expect(requests[0]!.search).toMatchObject({ type: "Quiz", difficulty: "1-3" });
  expect(asked()).toEqual(["a50"]);
  expect(codes()).toEqual(["A1", "A2", "B4", "A3"]);
  expect(state().nextCursor).toBeUndefined();
});

// The search resolves at the first node's caches, with pending at "more" while the other is
// awaited. The two steps add up to 15.1 s, just past the limit.
test("a node without a reply ends after 15 s; the other's caches are shown meanwhile", async () => {
  vi.useFakeTimers();
  const { find, loadMore, state, codes, missing, asked } = await open();
  answers = { a: [page(["A1"])], b: ["silence", page(["B2"])] };
  expect(await find(QUERY)).toBe(true);
  expect(codes()).toEqual(["A1"]);
  await vi.advanceTimersByTimeAsync(14_900);
  expect(state().pending).toBe("more");
  await vi.advanceTimersByTimeAsync(200);
  expect(state()).toMatchObject({ pending: null, error: null });
  expect(state().nextCursor).toBeDefined();
  expect(missing()).toEqual(["oc-de"]);
  asked();

  // The node that timed out is asked again from offset 0, since none of its results were shown;
  // the other had no further page and is left alone.
  loadMore();
  await vi.advanceTimersByTimeAsync(0);
  expect(asked()).toEqual(["b0"]);
  expect(codes()).toEqual(["A1", "B2"]);
  expect(state()).toMatchObject({ pending: null, partialErrors: [], nextCursor: undefined });
});

// A search that fails still resolves with true, as false is kept for one that was replaced. The
// failure leaves query, caches and nextCursor untouched, so loadMore goes on with the first search
// and not with the one elsewhere.
test("a failed search keeps the earlier results; the next success clears its error", async () => {
  const { find, loadMore, settled, state, codes } = await open();
  answers.a = [page(["A1"], true)];
  await find(QUERY);
  await settled();

  const offline = new TypeError("Failed to fetch");
  answers = { a: [offline, page(["A2"])], b: [offline] };
  const elsewhere = { ...QUERY, center: { latitude: 10, longitude: 10 } };
  expect(await find(elsewhere)).toBe(true);
  expect(state()).toMatchObject({ error: "network" });
  expect(codes()).toEqual(["A1"]);

  loadMore();
  await settled();
  expect(state().error).toBeNull();
  expect(codes()).toEqual(["A1", "A2"]);
});

// The second find aborts the first, whose silent requests then reject; its promise resolves with
// false and nothing of it reaches the store.
test("results of an earlier search are ignored", async () => {
  const { find, settled, codes } = await open();
  answers = { a: ["silence", page(["A2"])], b: ["silence"] };
  const first = find(QUERY);
  const second = find({ ...QUERY, radiusKm: 20 });
  expect([await first, await second]).toEqual([false, true]);
  await settled();
  expect(codes()).toEqual(["A2"]);
});

const refusal = (status: number, parameter?: string) =>
  Response.json({ error: { developer_message: "no", parameter } }, { status });

// The rows hold functions because the body of a Response can be read only once, and each node
// needs its own. Status 400 means "auth" only if the refused parameter is the key. Both nodes have
// to fail, since a failure of one alone goes to partialErrors.
test.each([
  ["auth", () => refusal(400, "consumer_key")],
  ["auth", () => refusal(401)],
  ["rate", () => new Response("", { status: 429 })],
  ["other", () => refusal(400, "center")],
  ["other", () => new Response("<h1>Out of order</h1>", { status: 503 })],
  ["other", () => Response.json({ results: "none" })],
  ["network", () => new TypeError("Failed to fetch")],
] as const)("the error kind is %s", async (kind, answer) => {
  const { find, state } = await open();
  answers = { a: [answer()], b: [answer()] };
  await find(QUERY);
  expect(state().error).toBe(kind);
});

// A1 stays, with its code as name and fallbacks for the other bad fields; A2 has no usable
// position and A3 is no listing. The search has no filters because type "other" and difficulty 0
// wouldn't match those of QUERY.
test("an invalid listing or field doesn't affect the others, and no results are no error", async () => {
  const { find, settled, codes, missing, state } = await open();
  const results = {
    A1: { ...listing("A1"), name: null, difficulty: "hard", type: "Balloon" },
    A2: { ...listing("A2"), location: "north" },
    A3: null,
  };
  answers = {
    a: [Response.json({ results, more: false })],
    b: [Response.json({ more: false })],
  };
  await find({ ...QUERY, options: {} });
  await settled();
  expect(codes()).toEqual(["A1"]);
  expect(missing()).toEqual([]);
  expect(state().caches[0]).toMatchObject({ name: "A1", difficulty: 0, type: "other" });
});
