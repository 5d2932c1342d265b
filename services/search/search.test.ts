/*
 * Checks the token gate and the place search by calling both directly with requests, without a
 * server.
 */
import { expect, it } from "vitest";
import { searchGate } from "./gate.ts";
import { placeSearch } from "./placeSearch.ts";

const ORIGIN = "http://localhost";

type Results = { results: { name: string; coordinate: { latitude: number; longitude: number } }[] };

async function read<T>(response: Response | Promise<Response | null> | null): Promise<T> {
  return (await (await response)!.json()) as T;
}

it("searches need a valid access token", async () => {
  const ask = (path: string, token = "") =>
    searchGate(new Request(ORIGIN + path, { headers: { authorization: `Bearer ${token}` } }));
  const { jwt } = await read<{ jwt: string }>(ask("/token"));
  const { accessToken } = await read<{ accessToken: string }>(ask("/v1/token", jwt));
  // Null means that the gate lets the search pass to the next service.
  expect(await ask("/v1/search?q=brugg", accessToken)).toBeNull();
  expect(await ask("/v1/search?q=busy", accessToken)).toMatchObject({ status: 429 });
  // No token, a token for the wrong use, and one whose expiry was changed, so that its signature
  // no longer fits.
  for (const token of ["", jwt, accessToken.replace(/\d+/, "9999999999999")]) {
    expect(await ask("/v1/search?q=brugg", token)).toMatchObject({ status: 401 });
  }
});

it("the position of an address has the same address, or that of the next house", async () => {
  const ask = (path: string) => read<Results>(placeSearch(new Request(ORIGIN + path)));
  const here = "47.37,8.54";
  const [house] = (await ask(`/v1/search?q=bahnhofstrasse+7&userLocation=${here}`)).results;
  expect(house!.name).toBe("Bahnhofstrasse 7");
  const { latitude, longitude } = house!.coordinate;
  const [again] = (await ask(`/v1/reverseGeocode?loc=${latitude},${longitude}`)).results;
  // The position lies on the street's own line, 3.5 plots along, so rounding can put it on either
  // side: 7 or 8.
  expect(again!.name).toMatch(/^Bahnhofstrasse [78]$/);
  // Folding removes the accent, so the plain spelling finds the town too.
  const [town] = (await ask(`/v1/search?q=zurich&userLocation=${here}`)).results;
  expect(town!.name).toBe("Zürich");
});
