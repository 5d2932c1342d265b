import { resolveCoordFormat } from "@/geo/coordinates/coordinates";
import type { CoordFormat, LatLng } from "@/geo/types";

const NEXT = { DD: "DMS", DMS: "PLUS", PLUS: "OSGB", OSGB: "DD" } as const;

/** The format after the shown one; the British grid is skipped outside Great Britain. */
export function nextCoordFormat({ latitude, longitude }: LatLng, format: CoordFormat): CoordFormat {
  const shown = resolveCoordFormat(latitude, longitude, format);
  return resolveCoordFormat(latitude, longitude, NEXT[shown]);
}
