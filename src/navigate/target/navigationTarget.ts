import { placeTargetId } from "@/directions/navRoute";
import { isPosition } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { isRallyMember } from "@/rules/rally";
import type { Pin } from "@/store/types";

/** The target of the navigate screen: a saved pin, or a place or rally member in the same shape. */
export interface NavigationTarget
  extends
    LatLng,
    Pick<Pin, "id" | "name" | "category" | "photoUri">,
    Pick<Partial<Pin>, "accuracy" | "altitudeMsl" | "pressureAtSave" | "createdAt" | "notes"> {
  /** Photo of a rally member. */
  avatarUri?: string | null;
  /** Glyph of a rally member, shown without a photo; absent for other targets. */
  avatarIcon?: string;
}

export const isMemberTarget = ({ avatarIcon }: NavigationTarget) => avatarIcon !== undefined;

/**
 * URL parameters of the screen. They name a pin, an unsaved place or a rally member; a parameter that
 * is given twice arrives as a list.
 */
export type NavigateParams = Partial<
  Record<
    "pinId" | "placeLat" | "placeLng" | "placeName" | "rallyId" | "memberUid" | "routeId",
    string | string[]
  >
>;

/** The rally member of the URL; null if it names none. */
export function memberTarget({ rallyId, memberUid }: NavigateParams) {
  if (typeof rallyId !== "string" || typeof memberUid !== "string") return null;
  return isRallyMember(rallyId, memberUid) ? { rallyId, memberUid } : null;
}

/** NaN also for an empty text, which `Number` would turn into 0. */
function parseDegrees(text: string | string[] | undefined): number {
  return typeof text === "string" && text.trim() ? Number(text) : Number.NaN;
}

/** The place of the URL; null without valid coordinates. */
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
