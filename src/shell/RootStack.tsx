/*
 * Builds the app's root navigation stack. The onboarding and tab groups are registered with the
 * shared options, then each entry of the table below becomes a screen with its own presentation.
 * These screens share one id function, which joins the name and the serialized params, so the same
 * route with other params still opens as a separate screen.
 */
import { Stack } from "expo-router";
import type { ComponentProps } from "react";

/**
 * Taken from the component's props, so the table is checked against what the router accepts.
 */
type Options = ComponentProps<typeof Stack.Screen>["options"];

const SLIDE_UP: Options = { presentation: "fullScreenModal", animation: "slide_from_bottom" };
/**
 * Without `as const`, "fade" would widen to string and no longer fit the animation option.
 */
const FADE = { animation: "fade", animationDuration: 200 } as const;

/** Presentation of the screens over the tabs, by the name of their file in `src/app`. */
const SCREENS: Record<string, Options> = {
  navigate: SLIDE_UP,
  search: SLIDE_UP,
  "guess-play": SLIDE_UP,
  "find-geocache": SLIDE_UP,
  "live-trail": SLIDE_UP,
  "rally-map": SLIDE_UP,
  "release-notes": { ...FADE, presentation: "fullScreenModal" },
  "geocache-detail": FADE,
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

/** Routes with the same id are pushed only once, for example after a double tap. */
const routeId = (name: string, params: object) => `${name} ${JSON.stringify(params)}`;

/**
 * The background is set on the stack, so it lies behind the content of each screen.
 */
export function RootStack({ background }: { background: string }) {
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: background } }}>
      <Stack.Screen name="(onboarding)" />
      <Stack.Screen name="(tabs)" />
      {Object.entries(SCREENS).map(([name, options]) => (
        <Stack.Screen key={name} name={name} options={options} dangerouslySingular={routeId} />
      ))}
    </Stack>
  );
}
