import { type ComponentType, lazy, Suspense, useState } from "react";
import { StyleSheet } from "react-native";
import Animated, { FadeIn } from "react-native-reanimated";
import { M3Spinner } from "@/ui/progress/M3Spinner";

const RETRY_MS = 2000;
/** A wait that is over sooner shows nothing. */
const SPINNER_AFTER_MS = 500;

type LazyScreen = ComponentType & {
  /** Loads the screen's code ahead of its first opening. */
  preload: () => void;
};

/** A screen whose code is not part of the start. */
export function lazyScreen(load: () => Promise<ComponentType>): LazyScreen {
  let loaded: ComponentType | null = null;

  /** A browser may be without a network just now. */
  async function loadUntilDone(): Promise<{ default: ComponentType }> {
    for (;;) {
      try {
        loaded = await load();
        return { default: loaded };
      } catch (error) {
        console.warn("[screens] a screen did not load, trying again", error);
        await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
      }
    }
  }
  let loading: ReturnType<typeof loadUntilDone> | undefined;
  const loadOnce = () => (loading ??= loadUntilDone());
  const Awaited = lazy(loadOnce);

  function Screen() {
    // One that is there already is drawn at once; neither is exchanged while it is open.
    const [Shown] = useState<ComponentType>(() => loaded ?? Awaited);
    return (
      <Suspense fallback={<Waiting />}>
        <Shown />
      </Suspense>
    );
  }
  return Object.assign(Screen, { preload: () => void loadOnce() });
}

function Waiting() {
  return (
    <Animated.View entering={FadeIn.delay(SPINNER_AFTER_MS)} style={styles.waiting}>
      <M3Spinner />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: "center", justifyContent: "center" },
});
