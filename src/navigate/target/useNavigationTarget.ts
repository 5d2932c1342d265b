import { useMemo } from "react";
import { useAppStore } from "@/store/appStore";
import { type NavigateParams, type NavigationTarget, placeTarget } from "./navigationTarget";

/** The same record for as long as nothing about the target changes; null when there is none. */
export function useNavigationTarget(params: NavigateParams): NavigationTarget | null {
  const { pinId, placeLat, placeLng, placeName } = params;
  const pin = useAppStore(({ pins }) => pins.find(({ id }) => id === pinId) ?? null);
  const place = useMemo(
    () => placeTarget({ placeLat, placeLng, placeName }),
    [placeLat, placeLng, placeName],
  );
  return place ?? pin;
}
