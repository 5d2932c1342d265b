import { Stack } from "expo-router";

const MODAL_FROM_BELOW = {
  presentation: "fullScreenModal",
  animation: "slide_from_bottom",
} as const;

const FADE = { animation: "fade", animationDuration: 200 } as const;

/** Every full screen of the app, with the way it comes up. */
export function RootStack({ background }: { background: string }) {
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: background } }}>
      <Stack.Screen name="(onboarding)" />
      <Stack.Screen name="(tabs)" />
      <Stack.Screen name="navigate" options={MODAL_FROM_BELOW} />
      <Stack.Screen name="pin-groups" options={FADE} />
      <Stack.Screen name="trash" options={FADE} />
    </Stack>
  );
}
