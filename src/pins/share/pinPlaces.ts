import { formatCoordinates } from "@/geo/coordinates/coordinates";
import { formatOsGridRef } from "@/geo/coordinates/osGridRef";
import type { LatLng } from "@/geo/types";
import type { Translate } from "@/i18n";
import { resolveIconId } from "@/marks/icons";
import { WEB_MAP_URL } from "@/platform/buildSettings";
import type { Pin, Trail, TrailDestination } from "@/store/types";

/** End of a trail. */
export interface TrailChoice {
  trail: Pick<Trail, "points">;
  destination: TrailDestination;
}

interface Place {
  position: LatLng;
  label: string;
}

type Labelled = Pick<Pin, "name" | "category">;

/** The pin's name, or the name of its icon. */
export function pinLabel({ name, category }: Labelled, t: Translate): string {
  return name.trim() || t(`icons.labels.${resolveIconId(category)}`);
}

function trailMapsLabel(pin: Labelled, destination: TrailDestination, t: Translate): string {
  const key = destination === "end" ? "trail.mapsEndName" : "trail.mapsStartName";
  return t(key, { name: pinLabel(pin, t) });
}

/** The point to show in a map app. */
export function mapsPlace(pin: Pin, choice: TrailChoice | null, t: Translate): Place {
  const point = choice?.trail.points.at(choice.destination === "end" ? -1 : 0);
  return choice && point
    ? { position: point, label: trailMapsLabel(pin, choice.destination, t) }
    : { position: pin, label: pinLabel(pin, t) };
}

/** Latin digits and a decimal point in every language. */
export function fixedCoordinates({ latitude, longitude }: LatLng, separator: string): string {
  return `${latitude.toFixed(5)}${separator}${longitude.toFixed(5)}`;
}

/** A truncated name can end in half a surrogate pair, which encodeURIComponent rejects. */
function inBrackets(label: string): string {
  return `(${encodeURIComponent(label.replace(/[\uD800-\uDFFF]/gu, ""))})`;
}

/** A geo: link, which opens the phone's default map app. */
export function geoLink({ position, label }: Place): string {
  const at = fixedCoordinates(position, ",");
  return `geo:${at}?q=${at}${inBrackets(label)}`;
}

/** A link to the place on a map website. */
export function shareMapsUrl(position: LatLng, label?: string): string {
  const place = label === undefined ? "" : inBrackets(label);
  return `${WEB_MAP_URL}/?q=${fixedCoordinates(position, ",")}${place}`;
}

function writtenPosition(position: LatLng): string[] {
  const { latitude, longitude } = position;
  const gridRef = formatOsGridRef(latitude, longitude);
  return [
    fixedCoordinates(position, ", "),
    formatCoordinates(latitude, longitude, "PLUS"),
    ...(gridRef ? [gridRef] : []),
  ];
}

function trailEndpointBlock(
  pin: Labelled,
  point: LatLng,
  destination: TrailDestination,
  t: Translate,
): string[] {
  const title = t(destination === "start" ? "trail.startShort" : "trail.endShort");
  return [
    [title, ...writtenPosition(point)].join(" · "),
    shareMapsUrl(point, trailMapsLabel(pin, destination, t)),
  ];
}

/** Text for sharing a pin, or both ends of its trail. */
export function shareMessage(pin: Pin, trail: Pick<Trail, "points"> | null, t: Translate): string {
  const label = pinLabel(pin, t);
  const start = trail?.points[0];
  const end = trail?.points.at(-1);
  const lines =
    !start || !end || start === end
      ? [label, ...writtenPosition(pin), "", shareMapsUrl(pin, label)]
      : [
          label,
          "",
          ...trailEndpointBlock(pin, start, "start", t),
          "",
          ...trailEndpointBlock(pin, end, "end", t),
        ];
  return lines.join("\n");
}
