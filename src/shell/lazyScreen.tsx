import type { Stack } from "expo-router";
import { type ComponentProps, type ComponentType, lazy, Suspense, useState } from "react";
import { StyleSheet } from "react-native";
import Animated, { FadeIn } from "react-native-reanimated";
import { untilLoaded } from "@/platform/untilLoaded";
import { M3Spinner } from "@/ui/progress/M3Spinner";

/** A wait that is over sooner shows nothing. */
const SPINNER_AFTER_MS = 500;

interface Loading {
  load: () => Promise<ComponentType>;
  /** The way it comes up over what was shown before. */
  comesUp?: ComponentProps<typeof Stack.Screen>["options"];
  /** Whether its code is loaded before its first opening. */
  isFetchedAhead: boolean;
}

type LazyScreen = ComponentType & Omit<Loading, "load"> & { fetch: () => void };

/** A screen whose code is not part of the start. */
export function lazyScreen({ load, ...rest }: Loading): LazyScreen {
  let loaded: ComponentType | null = null;

  async function loadUntilDone(): Promise<{ default: ComponentType }> {
    loaded = await untilLoaded("a screen", load);
    return { default: loaded };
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
  return Object.assign(Screen, { ...rest, fetch: () => void loadOnce() });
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
