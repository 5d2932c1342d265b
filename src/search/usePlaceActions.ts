import { useRouter } from "expo-router";
import { useAppStore } from "@/store/appStore";
import { useGoBack } from "@/ui/buttons/useGoBack";
import type { Pin } from "@/store/types";
import { type Place, targetParams } from "./place/place";

/** What leads away from the search. */
export function usePlaceActions() {
  const router = useRouter();
  const close = useGoBack();
  return {
    close,
    navigate: (target: Pin) => router.push({ pathname: "/navigate", params: targetParams(target) }),
    /** The tab below goes on with it. */
    save({ name, latitude, longitude }: Place) {
      useAppStore.getState().setPendingPinSeed({ name, latitude, longitude });
      close();
    },
  };
}
