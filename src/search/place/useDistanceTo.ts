import type { DistanceParts } from "@/geo/format";
import { distanceBetween } from "@/geo/geodesy";
import { spokenUnit } from "@/geo/spokenUnit";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { useUnits } from "@/ui/useUnits";

interface ToldDistance {
  distance: DistanceParts;
  /** As a screen reader says it. */
  spoken: string;
}

/** How far it is from the user to a place; null while nobody knows where the user is. */
export function useDistanceTo(): (place: LatLng) => ToldDistance | null {
  const t = useT();
  const units = useUnits();
  const user = useDisplayedLocation();
  return (place) => {
    if (!user) return null;
    const distance = units.distanceParts(distanceBetween(user, place));
    return { distance, spoken: `${distance.value} ${spokenUnit(t, distance.unit)}` };
  };
}
