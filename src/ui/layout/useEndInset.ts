import { useSafeAreaInsets } from "react-native-safe-area-context";
import { IS_RTL } from "@/i18n/direction";

/** Safe-area inset at the end side, such as the navigation bar in landscape. */
export function useEndInset(): number {
  const { left, right } = useSafeAreaInsets();
  return IS_RTL ? left : right;
}
