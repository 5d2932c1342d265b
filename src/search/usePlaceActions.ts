import { useRouter } from "expo-router";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { type Place, targetParams } from "./place/place";

/** Actions that leave the search screen. */
export function usePlaceActions() {
  const router = useRouter();
  const close = useGoBack();
  return {
    close,
    navigateToPlace: (target: Pin) =>
      router.push({ pathname: "/navigate", params: targetParams(target) }),
    /** The tab below opens the sheet for the new pin. */
    handleSavePin({ name, latitude, longitude }: Place) {
      useAppStore.getState().setPendingPinSeed({ name, latitude, longitude });
      close();
    },
  };
}
