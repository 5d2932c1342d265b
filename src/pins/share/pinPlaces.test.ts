/*
 * Checks the texts and links built from a pin and its trail: the message for sharing, the one
 * place handed to a map app, and the geo: and web links. The expected strings contain the app's
 * English texts, taken through the real i18n.t, so a change of wording there fails here too.
 */
import { expect, test } from "vitest";
import { i18n } from "@/i18n";
import { examplePin } from "@/store/examplePin";
import { geoLink, mapsPlace, shareMessage, shareMapsUrl } from "./pinPlaces";

const t = i18n.t;
/**
 * The third point yields no grid reference, so it covers the output without that part.
 */
const points = [
  { latitude: 51.5, longitude: -0.12, t: 0, accuracy: 5 },
  { latitude: 51.6, longitude: -0.13, t: 1, accuracy: 5 },
  { latitude: 47, longitude: 8, t: 2, accuracy: 5 },
];
const car = examplePin({ name: "Car", latitude: 51.5, longitude: -0.12 });

test("a pin is shared with its name, its coordinates in three forms, and a link", () => {
  expect(shareMessage(car, null, t).split("\n")).toEqual([
    "Car",
    "51.50000, -0.12000",
    "9C3XGV2J+222",
    "TQ 30591 79571",
    "",
    "https://maps.google.com/?q=51.50000,-0.12000(Car)",
  ]);
  // The blank name falls back to the icon's label. The trail below is cut to one point, so its
  // start and end are the same object and the message takes the form for a plain pin.
  const abroad = examplePin({ name: " ", category: "tent" });
  expect(shareMessage(abroad, { points: points.slice(2) }, t).split("\n")).toEqual([
    "Tent",
    "47.00000, 8.00000",
    "8FVC2222+222",
    "",
    "https://maps.google.com/?q=47.00000,8.00000(Tent)",
  ]);
});

test("a trail is shared by its two ends", () => {
  expect(shareMessage(car, { points }, t).split("\n")).toEqual([
    "Car",
    "",
    "Start · 51.50000, -0.12000 · 9C3XGV2J+222 · TQ 30591 79571",
    "https://maps.google.com/?q=51.50000,-0.12000(Car%3A%20start%20of%20trail)",
    "",
    "End · 47.00000, 8.00000 · 8FVC2222+222",
    "https://maps.google.com/?q=47.00000,8.00000(Car%3A%20end%20of%20trail)",
  ]);
});

test("maps apps get one point: the pin or the chosen end of its trail", () => {
  const link = (destination?: "start" | "end", of = points) =>
    geoLink(mapsPlace(car, destination ? { trail: { points: of }, destination } : null, t));
  expect(link()).toBe("geo:51.50000,-0.12000?q=51.50000,-0.12000(Car)");
  expect(link("end")).toBe("geo:47.00000,8.00000?q=47.00000,8.00000(Car%3A%20end%20of%20trail)");
  expect(link("start")).toContain("(Car%3A%20start%20of%20trail)");
  // An empty trail has no end point, so the place falls back to the pin with its plain label.
  expect(link("end", [])).toBe(link());
  expect(shareMapsUrl(car)).toBe("https://maps.google.com/?q=51.50000,-0.12000");
  expect(geoLink({ position: car, label: "Müller (neu)" })).toContain("(M%C3%BCller%20(neu))");
  // The lone half of a surrogate pair at the end is dropped, while the complete emoji and the
  // space before it are kept and encoded.
  expect(shareMapsUrl(car, "⛺🏕️ \uD83C")).toMatch(/\(%E2%9B%BA%F0%9F%8F%95%EF%B8%8F%20\)$/);
});
