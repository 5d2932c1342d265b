import { useSafeAreaInsets } from "react-native-safe-area-context";
import { IS_RTL } from "@/i18n/direction";

/** Safe-area insets at both sides, such as that of the navigation bar in landscape. */
export function useSideInsets(): { start: number; end: number } {
  const { left, right } = useSafeAreaInsets();
  return IS_RTL ? { start: right, end: left } : { start: left, end: right };
}
