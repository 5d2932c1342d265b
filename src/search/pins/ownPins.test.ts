/*
 * Checks which pins a query finds and in what order, mostly against one shared list whose names,
 * latitudes and favourite flags make the sort rules give different orders. The pins and the user
 * all have longitude 0, so distance grows with latitude alone.
 */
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

// Favourites stay ahead even at latitudes 7 and 9. Without a position, distance mode falls back to
// the prefix ranks: "CAMP" and "Campsite" have 0, "Old camp" has 1 and comes last.
test.each([
  ["relevance", HERE, ["Anna's camp", "Zum Camp", "CAMP", "Campsite", "Old camp"]],
  ["distance", null, ["Anna's camp", "Zum Camp", "CAMP", "Campsite", "Old camp"]],
  ["distance", HERE, ["Anna's camp", "Zum Camp", "Old camp", "CAMP", "Campsite"]],
] as const)("matching pins sorted by %s from %o, favourites first", (mode, from, names) => {
  const found = matchPins(PINS, "camp", { mode, from, language: "en" });
  expect(found.map(({ name }) => name)).toEqual(names);
});

// The language reaches only the comparison of names, not the folding, so dotted and dotless i must
// match in both languages.
test.each([
  ["İzmir", "izmir"],
  ["Innsbruck", "innsbruck"],
  ["ILICA", "ılıca"],
  ["Hauptstraße", "hauptstrasse"],
  ["Główny Szlak", "glowny"],
  ["Joe’s camp", "joe's"],
  ["خيمة أحمد", "خيمه احمد"],
])("%s is found with %s in any language", (name, query) => {
  for (const language of ["en", "tr"]) {
    const order = { mode: "relevance", from: null, language } as const;
    expect(matchPins([pin(name, 1)], query, order)).toHaveLength(1);
  }
});

// "Ärger" compares like "Arger", so its second letter puts it after "Anna's camp".
test("favourites are sorted by name without regard to accents", () => {
  expect(favoritePins(PINS, "de").map(({ name }) => name)).toEqual([
    "Anna's camp",
    "Ärger",
    "Zum Camp",
  ]);
});
