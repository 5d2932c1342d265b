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
    /** Opens the form for a new pin on the tab used last, or on the home tab if that one has no such form. */
    handleSavePin({ name, latitude, longitude }: Place) {
      const { lastTab, setPendingPinSeed } = useAppStore.getState();
      setPendingPinSeed({ name, latitude, longitude });
      const hasForm = lastTab === "map" || lastTab === "compass";
      router.dismissTo(`/(tabs)/${hasForm ? lastTab : "home"}`);
    },
  };
}
