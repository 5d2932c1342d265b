import { useEffect, useState } from "react";
import { HERE_KEY, type Place } from "@/search/place/place";
import { reverseGeocode } from "@/search/service/placeSearch";
import { type NearbyFix, watchNearbyFix } from "./watchNearbyFix";

export interface Nearby {
  isPending: boolean;
  /** Where the user stands, by its name; null while nothing is known. */
  here: (Place & Pick<NearbyFix, "errorM">) | null;
}

/** Finds out once, as the screen opens, what the place is called where the user stands. */
export function useNearby(): Nearby {
  const [nearby, setNearby] = useState<Nearby>({ isPending: true, here: null });
  useEffect(() => {
    const closing = new AbortController();
    async function name(fix: NearbyFix) {
      // The list goes without this row when its name can't be had.
      const named = await reverseGeocode(fix.position, closing.signal).catch(() => null);
      if (closing.signal.aborted) return;
      const here = named && { key: HERE_KEY, ...named, ...fix.position, errorM: fix.errorM };
      setNearby({ isPending: false, here });
    }
    const stop = watchNearbyFix((fix) => {
      if (fix) void name(fix);
      else setNearby({ isPending: false, here: null });
    });
    return () => {
      stop();
      closing.abort();
    };
  }, []);
  return nearby;
}
