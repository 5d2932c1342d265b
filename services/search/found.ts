import type { City } from "../earth/cities.ts";
import { mapWidthM, type Point } from "../earth/mercator.ts";

/** A search result with its score. */
export type Found = {
  id: string;
  name: string;
  /** Lines of the address: the street with its number first, the country last. */
  address: string[];
  kind?: string;
  place: Point;
  score: number;
};

export function awayKm([x, y]: Point, [toX, toY]: Point): number {
  const across = Math.abs(toX - x);
  const span = Math.hypot(Math.min(across, 1 - across), toY - y);
  return (span * mapWidthM((y + toY) / 2)) / 1000;
}

export function countryName(code: string, lang: string): string {
  try {
    return new Intl.DisplayNames([lang, "en"], { type: "region" }).of(code) ?? code;
  } catch {
    return code;
  }
}

export const townLine = (town: City | null, lang: string): string[] =>
  town ? [town.name, countryName(town.country, lang)] : [];
