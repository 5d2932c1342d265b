import { expect, test } from "vitest";
import type { Pin } from "@/store/types";
import { favoritePins, matchPins } from "./ownPins";

const pin = (name: string, latitude: number, favorite = false) =>
  ({ id: name, name, latitude, longitude: 0, favorite }) as Pin;
const PINS = [
  pin("Old camp", 1),
  pin("Campsite", 5),
  pin("CAMP", 3),
  pin("Ärger", 1, true),
  pin("River", 1),
  pin("Zum Camp", 9, true),
  pin("Anna's camp", 7, true),
];
const HERE = { latitude: 0, longitude: 0 };

test.each([
  ["relevance", HERE, ["Anna's camp", "Zum Camp", "CAMP", "Campsite", "Old camp"]],
  ["distance", null, ["Anna's camp", "Zum Camp", "CAMP", "Campsite", "Old camp"]],
  ["distance", HERE, ["Anna's camp", "Zum Camp", "Old camp", "CAMP", "Campsite"]],
] as const)("matching pins sorted by %s from %o, favourites first", (mode, from, names) => {
  const found = matchPins(PINS, "camp", { mode, from, language: "en" });
  expect(found.map(({ name }) => name)).toEqual(names);
});

test("upper and lower case are those of the language", () => {
  const order = { mode: "relevance", from: null } as const;
  const found = (language: string) => matchPins([pin("ILICA", 1)], "ılıca", { ...order, language });
  expect([found("tr"), found("en")].map(({ length }) => length)).toEqual([1, 0]);
});

test("favourites are sorted by name without regard to accents", () => {
  expect(favoritePins(PINS, "de").map(({ name }) => name)).toEqual([
    "Anna's camp",
    "Ärger",
    "Zum Camp",
  ]);
});
