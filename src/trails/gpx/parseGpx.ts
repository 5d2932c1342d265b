import { GpxReader } from "./GpxReader";
import type { GpxDocument } from "./types";

/** Characters in one step: a few milliseconds of work on a phone. */
const PIECE_LENGTH = 32_768;

/** Throws a `GpxParseError` for what is no GPX file, or holds nothing to use. */
export function* parseGpx(text: string): Generator<number, GpxDocument> {
  const reader = new GpxReader();
  for (let start = 0; start < text.length; start += PIECE_LENGTH) {
    reader.write(text.slice(start, start + PIECE_LENGTH));
    yield Math.min(1, (start + PIECE_LENGTH) / text.length);
  }
  return reader.end();
}
