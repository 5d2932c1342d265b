import { trailLengthM } from "@/geo/trail/trailPath";
import type { Translate } from "@/i18n";
import type { GpxImportItem } from "@/store/types";
import { importTrailInSteps } from "@/trails/gpx/toImportedTrail";
import type { GpxDocument, GpxLeftOut, GpxPath } from "@/trails/gpx/types";

/** A track, a route or a single point of the file. */
export interface GpxImportListItem {
  key: string;
  kind: GpxPath["kind"] | "point";
  /** Null for a single point. */
  lengthM: number | null;
  item: GpxImportItem;
}

export interface GpxPreview {
  importedAt: number;
  title: string;
  items: GpxImportListItem[];
  leftOut: GpxLeftOut;
}

/** The document's name, else the file name without its extension, else a default. */
function titleOf(document: GpxDocument, fileName: string, t: Translate): string {
  return (
    document.name ?? (fileName.replace(/\.[^.]+$/, "").trim() || t("gpxImport.defaultGroupName"))
  );
}

/** Everything that can be imported: tracks and routes, then single points. Yields its progress, 0 to 1. */
export function* importItems(
  document: GpxDocument,
  fileName: string,
  importedAt: number,
  t: Translate,
): Generator<number, GpxPreview> {
  const { paths, singlePoints, leftOut } = document;
  const title = titleOf(document, fileName, t);
  const items: GpxImportListItem[] = [];
  for (const [index, path] of paths.entries()) {
    const trail = yield* importTrailInSteps(path, importedAt);
    const unnamed = paths.length === 1 ? title : t("gpxImport.unnamedTrail", { n: index + 1 });
    const { latitude, longitude } = trail.points[0]!;
    items.push({
      key: `p${index}`,
      kind: path.kind,
      lengthM: trailLengthM(trail.points),
      item: {
        name: path.name ?? unnamed,
        notes: path.description,
        latitude,
        longitude,
        category: "route",
        trail,
      },
    });
  }
  for (const [index, point] of singlePoints.entries()) {
    const { name, description, latitude, longitude } = point;
    items.push({
      key: `w${index}`,
      kind: "point",
      lengthM: null,
      item: {
        name: name ?? t("gpxImport.unnamedPoint", { n: index + 1 }),
        notes: description,
        latitude,
        longitude,
        category: "location-dot",
        trail: null,
      },
    });
  }
  return { importedAt, title, items, leftOut };
}
