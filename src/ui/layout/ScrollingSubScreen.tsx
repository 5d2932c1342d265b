/*
 * Puts the children into an animated scroll view inside `SubScreen`. One call of the fade hook
 * supplies both the scroll handler and the offset passed to `SubScreen`; with values from separate
 * calls, the fade below the title wouldn't follow this scroll view.
 */
import type { ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { SubScreen } from "./SubScreen";
import { useColumn } from "./useColumn";

interface Props {
  title: string;
  /** Style of the content. */
  style?: StyleProp<ViewStyle>;
  /** Space below the content, for controls that float over its end. */
  bottomRoom?: number;
  children: ReactNode;
}

/** `SubScreen` with a scrolling column. */
export function ScrollingSubScreen({ title, style, bottomRoom = 120, children }: Props) {
  const { bottom } = useSafeAreaInsets();
  const column = useColumn();
  const { scrollY, onScroll } = useScrollEdgeFade();
  // The padding comes last and so overrides a `paddingBottom` in `style`. It adds the bottom inset
  // because `SubScreen` doesn't: the default room with an inset of 34 gives 154.
  return (
    <SubScreen title={title} scrollY={scrollY}>
      <Animated.ScrollView
        showsVerticalScrollIndicator={false}
        onScroll={onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={[column, style, { paddingBottom: bottomRoom + bottom }]}
      >
        {children}
      </Animated.ScrollView>
    </SubScreen>
  );
}
