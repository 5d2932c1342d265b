import { useIsFocused } from "expo-router/react-navigation";
import { useEffect } from "react";
import { keepAwake } from "@/platform/keepAwake";
import { useAppStore } from "@/store/appStore";

/** Whether the tab is focused. Meanwhile the screen stays on and a position comes every second. */
export function useMapFocus(): boolean {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const { setMapTabActive } = useAppStore.getState();
    setMapTabActive(true);
    const release = keepAwake();
    return () => {
      setMapTabActive(false);
      release();
    };
  }, [isFocused]);
  return isFocused;
}
