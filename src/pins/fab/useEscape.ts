import { useEffect, useRef } from "react";
import { BackHandler } from "react-native";

/** The phone's back button or a keyboard's Escape, while something is open that it should close. */
export function useEscape(active: boolean, onEscape: () => void): void {
  const latest = useRef(onEscape);
  useEffect(() => {
    latest.current = onEscape;
  });
  useEffect(() => {
    if (!active) return;
    const back = BackHandler.addEventListener("hardwareBackPress", () => {
      latest.current();
      return true;
    });
    return () => back.remove();
  }, [active]);
}
