import { router } from "expo-router";
import { tryRequestReview } from "@/platform/review";
import { useAppStore } from "@/store/appStore";
import { action } from "./actionRows";
import { english } from "./rowKinds";

const UNREAD_RELEASE_NOTES = {
  hasSeenWhatsNew110: false,
  hasSeenWhatsNew120: false,
  hasSeenWhatsNew13: false,
  hasSeenWhatsNew15: false,
  hasSeenWhatsNew16: false,
  hasSeenWhatsNew17: false,
  hasSeenWhatsNew18: false,
  hasSeenWhatsNew19: false,
  hasSeenGameMode: false,
};

/** Resets of one-shot flags. */
export const RESETS = [
  action({
    icon: "trash-can",
    label: "Clear All Pins",
    destructive: true,
    onPress: () => useAppStore.getState().clearPins(),
  }),
  action({
    icon: "rotate-right",
    label: "Reset Onboarding",
    onPress() {
      useAppStore.getState().resetOnboarding();
      router.replace("/");
    },
  }),
  action({
    icon: "newspaper",
    label: "Reset Release Notes",
    subtitle: english("Modal on relaunch + Game Mode dots return now"),
    onPress: () => useAppStore.setState(UNREAD_RELEASE_NOTES),
  }),
  action({
    icon: "bullseye",
    label: "Reset Guess Difficulty",
    subtitle: english("Guess tab shows the Choose difficulty screen again"),
    onPress: () => useAppStore.getState().setHasChosenBearingModel(false),
  }),
  action({
    icon: "star",
    label: "Reset Review Prompt",
    subtitle: english("Clears the one-shot flag so the next pin save re-arms it"),
    onPress() {
      useAppStore.getState().setHasRequestedReview(false);
      console.log("[review] hasRequestedReview reset to false");
    },
  }),
  action({
    icon: "bullhorn",
    label: "Force Review Prompt",
    subtitle: english(
      "Requests the in-app review now. On sideloaded Android builds nothing appears",
    ),
    onPress: () => void tryRequestReview(),
  }),
];
