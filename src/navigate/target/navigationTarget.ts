import { placeTargetId } from "@/directions/navRoute";
import { isPosition } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { Pin } from "@/store/types";

/** What the screen leads to: a saved pin as it is, or a place that looks like one. */
export interface NavigationTarget
  extends
    LatLng,
    Pick<Pin, "id" | "name" | "category" | "photoUri">,
    Pick<Partial<Pin>, "accuracy" | "altitudeMsl" | "pressureAtSave" | "createdAt" | "notes"> {}

/**
 * The address of the screen names a pin, or a place that was never saved. What an address says
 * twice arrives as a list.
 */
export type NavigateParams = Partial<
  Record<"pinId" | "placeLat" | "placeLng" | "placeName" | "routeId", string | string[]>
>;

/** An empty text would count as 0. */
function parseDegrees(text: string | string[] | undefined): number {
  return typeof text === "string" && text.trim() ? Number(text) : Number.NaN;
}

/** Null when the parameters name no place on the Earth. */
export function placeTarget({ placeLat, placeLng, placeName = "" }: NavigateParams) {
  const latitude = parseDegrees(placeLat);
  const longitude = parseDegrees(placeLng);
  if (!isPosition({ latitude, longitude })) return null;
  return {
    id: placeTargetId(latitude, longitude),
    name: String(placeName),
    latitude,
    longitude,
    category: "location-dot",
    photoUri: null,
  } satisfies NavigationTarget;
}
