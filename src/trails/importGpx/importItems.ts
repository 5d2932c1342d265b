import { trailLengthM } from "@/geo/trail/trailPath";
import type { Translate } from "@/i18n";
import type { GpxImportItem } from "@/store/types";
import { toImportedTrail } from "@/trails/gpx/toImportedTrail";
import type { GpxDocument, GpxLeftOut, GpxPath } from "@/trails/gpx/types";

/** Something of the file that can be chosen. */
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

/** The file's own name, else that of the file, else a word. */
function titleOf(document: GpxDocument, fileName: string, t: Translate): string {
  return (
    document.name ?? (fileName.replace(/\.[^.]+$/, "").trim() || t("gpxImport.defaultGroupName"))
  );
}

/** What the user may bring in: paths first, each with its trail, then single points. */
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
    const trail = yield* toImportedTrail(path, importedAt);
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
