import { View, type ViewProps } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useSideInsets } from "./useSideInsets";

interface Props extends ViewProps {
  /** Also keeps clear of the bottom inset. */
  bottom?: boolean;
}

/**
 * Keeps its children clear of the safe-area insets at the top and the sides. The library's own view
 * mixes up the sides on phones with a right-to-left layout.
 */
export function SafeArea({ bottom = false, style, ...props }: Props) {
  const insets = useSafeAreaInsets();
  const { start, end } = useSideInsets();
  const padding = {
    paddingTop: insets.top,
    paddingBottom: bottom ? insets.bottom : 0,
    paddingStart: start,
    paddingEnd: end,
  };
  return <View {...props} style={[style, padding]} />;
}
