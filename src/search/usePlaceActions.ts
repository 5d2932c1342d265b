import { useRouter } from "expo-router";
import { useAppStore } from "@/store/appStore";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { type Place, placeParams } from "./place/place";

/** What leads away from the search. */
export function usePlaceActions() {
  const router = useRouter();
  const close = useGoBack();
  return {
    close,
    navigate: (place: Place) => router.push({ pathname: "/navigate", params: placeParams(place) }),
    /** The tab below goes on with it. */
    save({ name, latitude, longitude }: Place) {
      useAppStore.getState().setPendingPinSeed({ name, latitude, longitude });
      close();
    },
  };
}
