import { Stack } from "expo-router";
import { SCREENS } from "./screens";

/** A screen that is open for the same thing is not opened again, however often a button is pressed. */
const sameOpening = (name: string, params: object) => `${name} ${JSON.stringify(params)}`;

export function RootStack({ background }: { background: string }) {
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: background } }}>
      <Stack.Screen name="(onboarding)" />
      <Stack.Screen name="(tabs)" />
      {Object.entries(SCREENS).map(([name, { comesUp }]) => (
        <Stack.Screen key={name} name={name} options={comesUp} dangerouslySingular={sameOpening} />
      ))}
    </Stack>
  );
}
