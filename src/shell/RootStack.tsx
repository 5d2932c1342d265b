import { Stack } from "expo-router";
import { SCREENS } from "./screens";

export function RootStack({ background }: { background: string }) {
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: background } }}>
      <Stack.Screen name="(onboarding)" />
      <Stack.Screen name="(tabs)" />
      {Object.entries(SCREENS).map(([name, { comesUp }]) => (
        <Stack.Screen key={name} name={name} options={comesUp} />
      ))}
    </Stack>
  );
}
