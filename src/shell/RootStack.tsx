import { Stack } from "expo-router";
import type { ComponentProps } from "react";

type Options = ComponentProps<typeof Stack.Screen>["options"];

const FROM_BELOW: Options = { presentation: "fullScreenModal", animation: "slide_from_bottom" };
const FADE = { animation: "fade", animationDuration: 200 } as const;

/** How the screens over the tabs come up, each by the name of its file in `src/app`. */
const SCREENS: Record<string, Options> = {
  navigate: FROM_BELOW,
  search: FROM_BELOW,
  "guess-play": FROM_BELOW,
  "find-geocache": FROM_BELOW,
  "live-trail": FROM_BELOW,
  "rally-map": FROM_BELOW,
  "release-notes": { ...FADE, presentation: "fullScreenModal" },
  "import-gpx": FADE,
  "pin-groups": FADE,
  trash: FADE,
  trophies: FADE,
  // Settings
  "app-icon": FADE,
  "cloud-backup": FADE,
  "compass-pins": FADE,
  "game-mode": FADE,
  "haptic-profile": FADE,
  heading: FADE,
  "heading-trim": FADE,
  language: FADE,
  "map-basemap": FADE,
  "map-style": FADE,
  "north-reference": FADE,
  "power-mode": FADE,
  scoring: FADE,
  "theme-picker": FADE,
  units: FADE,
  "weather-modules": FADE,
  // For developers
  "delivery-log": FADE,
  "gps-logs": FADE,
  "haptics-playground": FADE,
  "rally-log": FADE,
  "weather-debug": FADE,
};

/** A screen that is open for the same thing is not opened again, however often a button is pressed. */
const sameOpening = (name: string, params: object) => `${name} ${JSON.stringify(params)}`;

export function RootStack({ background }: { background: string }) {
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: background } }}>
      <Stack.Screen name="(onboarding)" />
      <Stack.Screen name="(tabs)" />
      {Object.entries(SCREENS).map(([name, options]) => (
        <Stack.Screen key={name} name={name} options={options} dangerouslySingular={sameOpening} />
      ))}
    </Stack>
  );
}
