import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useState } from "react";

/** The time, to the second, while the tab is looked at. */
export function useSecondClock(): number {
  const isFocused = useIsFocused();
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    if (!isFocused) return;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [isFocused]);
  return now;
}
