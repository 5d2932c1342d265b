import { Stack } from "expo-router";

/** Every full screen of the app, with the way it comes up. */
export function RootStack({ background }: { background: string }) {
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: background } }}>
      <Stack.Screen name="(onboarding)" />
      <Stack.Screen name="(tabs)" />
    </Stack>
  );
}
