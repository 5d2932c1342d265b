import { type ComponentType, lazy, Suspense } from "react";
import { afterInteractions } from "@/ui/afterInteractions";

type Load = () => Promise<{ default: ComponentType }>;

const loads: Load[] = [];

/** A screen whose code is not part of the start: it loads when it is opened, or before. */
export function lazyScreen(load: Load): ComponentType {
  loads.push(load);
  const Screen = lazy(load);
  return function LazyScreen() {
    return (
      <Suspense>
        <Screen />
      </Suspense>
    );
  };
}

/**
 * Fetches those screens once the app has come to rest: a browser may be without a network when they
 * are needed. Returns the way to call it off.
 */
export function preloadScreens(): () => void {
  return afterInteractions(() => {
    // One that fails to load now is asked for again when it is opened.
    for (const load of loads) load().catch(() => {});
  });
}
