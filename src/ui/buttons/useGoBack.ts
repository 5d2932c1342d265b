import { useNavigation, useRouter } from "expo-router";
import { useRef } from "react";

/** The router takes a moment to carry out an order. */
const ORDER_MS = 500;

/**
 * Leaves the screen. One that was opened by its address has nothing behind it but the first one. A
 * second press, while the screen is already on its way out, leaves nothing else.
 */
export function useGoBack(): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  const orderedAtMs = useRef(-Infinity);
  return () => {
    const now = performance.now();
    if (!navigation.isFocused() || now - orderedAtMs.current < ORDER_MS) return;
    orderedAtMs.current = now;
    if (router.canGoBack()) router.back();
    else router.replace("/");
  };
}
