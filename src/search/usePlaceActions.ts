import { useRouter } from "expo-router";
import { useAppStore } from "@/store/appStore";
import { useGoBack } from "@/ui/buttons/useGoBack";
import type { Place } from "./place/place";

/** What leads away from the search. */
export function usePlaceActions() {
  const router = useRouter();
  const close = useGoBack();
  return {
    close,
    navigate({ name, latitude, longitude }: Place) {
      const params = { placeLat: `${latitude}`, placeLng: `${longitude}`, placeName: name };
      router.push({ pathname: "/navigate", params });
    },
    /** The tab below goes on with it. */
    save({ name, latitude, longitude }: Place) {
      useAppStore.getState().setPendingPinSeed({ name, latitude, longitude });
      close();
    },
  };
}
