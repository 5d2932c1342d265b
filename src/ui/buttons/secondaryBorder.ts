import type { ViewStyle } from "react-native";
import type { M3Colors } from "@/theme/types";

/** For shapes filled with `secondaryContainer`, on palettes where that hardly stands out. */
export function secondaryBorder({ secondaryOutline }: M3Colors): ViewStyle | null {
  return secondaryOutline === undefined ? null : { borderWidth: 1, borderColor: secondaryOutline };
}
