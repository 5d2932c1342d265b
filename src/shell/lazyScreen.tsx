import { type ComponentType, lazy, Suspense, useState } from "react";
import { StyleSheet } from "react-native";
import Animated, { FadeIn } from "react-native-reanimated";
import { untilLoaded } from "@/platform/untilLoaded";
import { M3Spinner } from "@/ui/progress/M3Spinner";

/** Delay of the spinner, so that it doesn't flash during short waits. */
const SPINNER_AFTER_MS = 500;

type LazyScreen = ComponentType & { fetch: () => void };

/** A screen whose code is loaded when it is opened, or earlier by `fetch`. */
export function lazyScreen(load: () => Promise<ComponentType>): LazyScreen {
  let loaded: ComponentType | null = null;

  async function loadUntilDone(): Promise<{ default: ComponentType }> {
    loaded = await untilLoaded("a screen", load);
    return { default: loaded };
  }
  let loading: ReturnType<typeof loadUntilDone> | undefined;
  const loadOnce = () => (loading ??= loadUntilDone());
  const Awaited = lazy(loadOnce);

  function Screen() {
    // A screen that is loaded already renders without suspending.
    const [Shown] = useState<ComponentType>(() => loaded ?? Awaited);
    return (
      <Suspense fallback={<Waiting />}>
        <Shown />
      </Suspense>
    );
  }
  return Object.assign(Screen, { fetch: () => void loadOnce() });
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
