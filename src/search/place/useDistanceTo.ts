/*
 * Gives a function that measures from the user's displayed position to a place, with the result as
 * parts to show and as text to speak. The hooks run once, so the function can be called for each
 * row of a list.
 */
import type { DistanceParts } from "@/geo/format";
import { distanceBetween } from "@/geo/geodesy";
import { spokenUnit } from "@/geo/spokenUnit";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { useUnits } from "@/ui/useUnits";

interface UserDistance {
  distance: DistanceParts;
  /** Text for screen readers. */
  spoken: string;
}

/** Distance from the user to a place; null without a position. */
export function useDistanceTo(): (place: LatLng) => UserDistance | null {
  const t = useT();
  const units = useUnits();
  const user = useDisplayedLocation();
  return (place) => {
    if (!user) return null;
    const distance = units.distanceParts(distanceBetween(user, place));
    // Made from the parts that are shown, so the spoken number is the same.
    return { distance, spoken: `${distance.value} ${spokenUnit(t, distance.unit)}` };
  };
}
