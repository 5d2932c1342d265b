import { useSafeAreaInsets } from "react-native-safe-area-context";
import { IS_RTL } from "@/i18n/direction";

/** What the system takes from the end of the screen: its buttons, on a phone held sideways. */
export function useEndInset(): number {
  const { left, right } = useSafeAreaInsets();
  return IS_RTL ? left : right;
}
