import { Stack } from "expo-router";
import { useM3Colors } from "@/theme/ThemeContext";

export function OnboardingLayout() {
  const colors = useM3Colors();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        animation: "slide_from_right",
        contentStyle: { backgroundColor: colors.surface },
      }}
    />
  );
}
