import { useNavigation, useRouter } from "expo-router";
import { useRef } from "react";

/** Time the router takes to leave a screen. */
const LEAVING_MS = 500;

/** Goes back, or to the first screen if there is no history. A second press is ignored. */
export function useGoBack(): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  const pressedAtMs = useRef(-Infinity);
  return () => {
    const now = performance.now();
    if (!navigation.isFocused() || now - pressedAtMs.current < LEAVING_MS) return;
    pressedAtMs.current = now;
    if (router.canGoBack()) router.back();
    else router.replace("/");
  };
}
