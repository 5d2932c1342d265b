import { useEffect, useState } from "react";
import { Appearance } from "react-native";
import { onAppStateChange } from "@/platform/appState";

/**
 * The system's colour scheme. Some phones miss the event of a change that happens while the app is in
 * the background, so the scheme is read again at each return.
 */
export function useReliableColorScheme(): string | null | undefined {
  const [scheme, setScheme] = useState(() => Appearance.getColorScheme());
  useEffect(() => {
    const read = () => setScheme(Appearance.getColorScheme());
    const appearance = Appearance.addChangeListener(read);
    const stop = onAppStateChange((state) => {
      if (state === "active") read();
    });
    return () => {
      appearance.remove();
      stop();
    };
  }, []);
  return scheme;
}
