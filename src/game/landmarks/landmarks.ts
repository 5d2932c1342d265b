/*
 * Turns the list of landmark places from the rules into targets shaped like pins, built once when
 * the module loads, and finds them by id.
 */
import { i18n } from "@/i18n";
import { LANDMARK_PLACES, landmarkTargetId } from "@/rules/guessTargets";
import type { Pin } from "@/store/types";

/** A famous place as a target. */
export interface Landmark extends Pick<
  Pin,
  "id" | "name" | "latitude" | "longitude" | "category" | "photoUri" | "createdAt"
> {
  region: string;
  /**
   * Tells landmarks from other targets with the same pin fields.
   */
  isLandmark: true;
}

/** Names are getters, so that they follow the language. */
export const LANDMARKS: readonly Landmark[] = LANDMARK_PLACES.map(
  ([slug, latitude, longitude]) => ({
    id: landmarkTargetId(slug),
    // Spreading a landmark into a new object would freeze the text in the language of that moment.
    get name() {
      return i18n.t(`landmarks.${slug}.name`);
    },
    get region() {
      return i18n.t(`landmarks.${slug}.region`);
    },
    latitude,
    longitude,
    category: "landmark",
    photoUri: null,
    createdAt: 0,
    isLandmark: true,
  }),
);

export function getLandmarkById(id: string | null | undefined): Landmark | null {
  // Null, undefined and ids of other targets match nothing and give null.
  return LANDMARKS.find((landmark) => landmark.id === id) ?? null;
}
