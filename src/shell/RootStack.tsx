import { Stack } from "expo-router";

const MODAL_FROM_BELOW = {
  presentation: "fullScreenModal",
  animation: "slide_from_bottom",
} as const;

/** Every full screen of the app, with the way it comes up. */
export function RootStack({ background }: { background: string }) {
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: background } }}>
      <Stack.Screen name="(onboarding)" />
      <Stack.Screen name="(tabs)" />
      <Stack.Screen name="navigate" options={MODAL_FROM_BELOW} />
    </Stack>
  );
}
