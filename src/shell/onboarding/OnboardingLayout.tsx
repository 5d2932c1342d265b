import { Redirect, Stack } from "expo-router";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";

export function OnboardingLayout() {
  const colors = useM3Colors();
  const isOnboarded = useAppStore((state) => state.hasCompletedOnboarding);
  return (
    <>
      {/* Also if the stored state loads only after the welcome has opened. */}
      {isOnboarded && <Redirect href="/" />}
      <Stack
        screenOptions={{
          headerShown: false,
          animation: "slide_from_right",
          contentStyle: { backgroundColor: colors.surface },
        }}
      />
    </>
  );
}
