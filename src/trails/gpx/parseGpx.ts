import { runToEnd } from "@/lib/runInSlices";
import { GpxReader } from "./GpxReader";
import type { GpxDocument } from "./types";

/** Characters per step: a few milliseconds of work on a phone. */
const PIECE_LENGTH = 32_768;

/**
 * Throws a `GpxParseError` if the text is no GPX document or has no usable content. Yields its progress,
 * 0 to 1.
 */
export function* parseGpxInSteps(text: string): Generator<number, GpxDocument> {
  const reader = new GpxReader();
  for (let start = 0; start < text.length; start += PIECE_LENGTH) {
    reader.write(text.slice(start, start + PIECE_LENGTH));
    yield Math.min(1, (start + PIECE_LENGTH) / text.length);
  }
  return reader.end();
}

/** `parseGpxInSteps` without a pause. */
export function parseGpx(text: string): GpxDocument {
  return runToEnd(parseGpxInSteps(text));
}
