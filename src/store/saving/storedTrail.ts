import * as v from "valibot";
import { readRecord } from "@/store/readField";
import { trailSchema } from "@/store/schemas";
import type { Trail } from "@/store/types";

export function parsed(text: string | undefined): unknown {
  try {
    return text === undefined ? undefined : JSON.parse(text);
  } catch {
    return undefined;
  }
}

const POINTS = '"points":';
const withoutPointsSchema = v.object({ ...trailSchema.entries, points: v.null() });

/** Stored texts of the trails whose points haven't been parsed, or can't be. */
const unparsed = new WeakMap<Trail, string>();

export const hasUnparsedPoints = (trail: Trail): boolean => unparsed.has(trail);

/** The text to store for a trail. Unparsed points are written back as they were read. */
export const trailText = (trail: Trail): string => unparsed.get(trail) ?? JSON.stringify(trail);

/** Parses and checks a stored trail; undefined if it is unreadable. */
export function parseTrail(text: string): Trail | undefined {
  return readRecord(trailSchema, parsed(text)) as Trail | undefined;
}

/**
 * Parses a stored trail except its points, by far the largest part: those are parsed when `points` is
 * first read. If they are unreadable, the list is empty and `onUnreadable` is called.
 */
export function parseTrailLater(text: string, onUnreadable: () => void): Trail | undefined {
  const start = text.indexOf(`${POINTS}[`);
  // Points contain no lists. If they did, the rest would not be valid JSON.
  const end = text.indexOf("]", start);
  if (start < 0 || end < 0) return parseTrail(text);
  const rest = `${text.slice(0, start)}${POINTS}null${text.slice(end + 1)}`;
  const trail = readRecord(withoutPointsSchema, parsed(rest)) as Trail | undefined;
  if (!trail) return parseTrail(text);

  unparsed.set(trail, text);
  // Spread, deep comparison and JSON.stringify call the getter of an enumerable property.
  return Object.defineProperty(trail, "points", {
    get() {
      const points = parseTrail(text)?.points;
      Object.defineProperty(trail, "points", { value: points ?? [] });
      if (points) unparsed.delete(trail);
      else onUnreadable();
      return trail.points;
    },
  });
}
