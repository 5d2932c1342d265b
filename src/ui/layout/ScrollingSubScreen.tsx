import type { ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { SubScreen } from "./SubScreen";

interface Props {
  title: string;
  /** Of the content. */
  style?: StyleProp<ViewStyle>;
  /** Free room below the content, so that its end can scroll clear of what lies over it. */
  bottomRoom?: number;
  children: ReactNode;
}

/** A sub-screen that is one scrolling column. */
export function ScrollingSubScreen({ title, style, bottomRoom = 120, children }: Props) {
  const { bottom } = useSafeAreaInsets();
  const { scrollY, onScroll } = useScrollEdgeFade();
  return (
    <SubScreen title={title} scrollY={scrollY}>
      <Animated.ScrollView
        showsVerticalScrollIndicator={false}
        onScroll={onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={[style, { paddingBottom: bottomRoom + bottom }]}
      >
        {children}
      </Animated.ScrollView>
    </SubScreen>
  );
}
