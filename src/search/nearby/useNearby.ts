import { useEffect, useState } from "react";
import { HERE_KEY, type Place } from "@/search/place/place";
import { reverseGeocode } from "@/search/service/appleMaps";
import { useAppActive } from "@/ui/useAppActive";
import { type NearbyFix, resolveNearbyFix } from "./resolveNearbyFix";

export interface Nearby {
  isPending: boolean;
  /** The user's place; null if its position or name is unknown. */
  here: (Place & Pick<NearbyFix, "errorM">) | null;
}

const PENDING: Nearby = { isPending: true, here: null };

/** The place where the user is, looked up whenever the screen opens or the app returns to the foreground. */
export function useNearby(): Nearby {
  const [nearby, setNearby] = useState(PENDING);
  const isAppActive = useAppActive();
  useEffect(() => {
    if (!isAppActive) return;
    const closing = new AbortController();
    async function nameFix({ position, errorM }: NearbyFix) {
      const named = await reverseGeocode(position, closing.signal).catch(() => null);
      if (closing.signal.aborted) return;
      const here = named && {
        key: HERE_KEY,
        name: named.name,
        address: named.formattedAddress ?? "",
        ...position,
        errorM,
      };
      setNearby({ isPending: false, here });
    }
    const stop = resolveNearbyFix((fix) => {
      if (fix) void nameFix(fix);
      else setNearby({ isPending: false, here: null });
    });
    return () => {
      stop();
      closing.abort();
      setNearby(PENDING);
    };
  }, [isAppActive]);
  return nearby;
}
