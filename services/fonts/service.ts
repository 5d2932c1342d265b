/*
 * Serves glyph files from disk, in bold or regular by the font stack's name, and returns null for
 * other paths.
 */
import { existsSync, readFileSync } from "node:fs";

/** GET /fonts/<font stack>/<range>.pbf; ranges without glyphs are empty. */
export function fonts(request: Request): Response | null {
  const { pathname } = new URL(request.url);
  const parts = /^\/fonts\/([^/]+)\/(\d+-\d+)\.pbf$/.exec(pathname);
  if (!parts) return null;
  const weight = /bold/i.test(parts[1]!) ? "bold" : "regular";
  // A range missing in bold falls back to regular; if that is missing too, the body is empty but
  // the status stays 200.
  const file = [weight, "regular"]
    .map((folder) => new URL(`./glyphs/${folder}/${parts[2]}.pbf`, import.meta.url))
    .find((name) => existsSync(name));
  return new Response(file ? readFileSync(file) : null, {
    headers: { "content-type": "application/x-protobuf" },
  });
}
