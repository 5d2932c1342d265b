import { type ComponentRef, type ReactNode, useEffect, useRef } from "react";
import { Platform, StyleSheet, View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  withSpring,
} from "react-native-reanimated";
import { useKeyboardHeight } from "@/platform/keyboard";
import { SHEET_HANDLE_AREA } from "@/search/layout";
import { useM3Colors } from "@/theme/ThemeContext";
import { HandleBar } from "@/ui/sheet/SheetHandle";
import { OPEN_SPRING_CONFIG } from "@/ui/sheet/useSheetDrag";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { keyboardLift } from "./sheetMotion";
import { useMapSheetDrag } from "./useMapSheetDrag";

/** A browser scrolls what the keyboard has reached to where it can be seen, above the window's edge. */
const keepAbove = (px: number) =>
  Platform.OS === "web" ? ({ scrollPaddingBottom: px } as object) : null;

/** The panel goes on below the window: a finger may pull it a little too far up. */
const OVERHANG = 40;

interface Props {
  /** The heights at which the sheet may rest, in rising order. */
  snapPoints: readonly number[];
  index: number;
  onIndexChange: (index: number) => void;
  /** What shows of the sheet, in px: it is moved by this value, and moves it. */
  height: SharedValue<number>;
  /** As tall as it ever gets. */
  ceiling: number;
  bottomInset: number;
  /** Null for the whole width of the window. */
  width: number | null;
  start: number;
  header: ReactNode;
  /** Another value stands for other content, which begins at its top. */
  content: unknown;
  children: ReactNode;
}

/** A panel over a map that is dragged between a few heights and never closes. */
export function MapSheet(props: Props) {
  const { snapPoints, index, onIndexChange, height, ceiling, bottomInset, width, start } = props;
  const colors = useM3Colors();
  const panel = useRef<ComponentRef<typeof View>>(null);
  const { scrollY, onScroll } = useScrollEdgeFade();
  const drag = useMapSheetDrag({ panel, snapPoints, index, onIndexChange, height, scrollY });

  const rest = snapPoints[index]!;
  useEffect(() => height.set(withSpring(rest, OPEN_SPRING_CONFIG)), [height, rest]);
  const list = useRef<ComponentRef<typeof Animated.ScrollView>>(null);
  useEffect(() => list.current?.scrollTo({ y: 0, animated: false }), [props.content]);

  const keyboard = useKeyboardHeight();
  const covered = useDerivedValue(() => Math.max(0, keyboard.get() - bottomInset));
  const lift = useDerivedValue(() => keyboardLift(covered.get(), height.get(), ceiling));
  const place = useAnimatedStyle(() => ({
    transform: [{ translateY: ceiling - height.get() - lift.get() }],
  }));
  const spacer = useAnimatedStyle(() => ({ height: covered.get() - lift.get() }));

  return (
    <GestureDetector gesture={drag}>
      <Animated.View
        ref={panel}
        style={[
          styles.panel,
          OWN_LAYER,
          width === null ? styles.across : { start, width },
          { height: ceiling + OVERHANG, backgroundColor: colors.surfaceContainerHigh },
          place,
        ]}
      >
        <View aria-hidden style={styles.handle}>
          <HandleBar />
        </View>
        {props.header}
        <Animated.ScrollView
          ref={list}
          scrollEnabled={index === snapPoints.length - 1}
          showsVerticalScrollIndicator={false}
          bounces={false}
          overScrollMode="never"
          keyboardShouldPersistTaps="handled"
          scrollEventThrottle={16}
          onScroll={onScroll}
          style={[styles.list, keepAbove(ceiling - rest + bottomInset)]}
        >
          {props.children}
          <Animated.View style={spacer} />
          <View style={{ height: bottomInset }} />
        </Animated.ScrollView>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: "absolute",
    bottom: -OVERHANG,
    paddingBottom: OVERHANG,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    boxShadow: "0 -2px 12px rgba(0,0,0,0.18)",
  },
  across: { start: 0, end: 0 },
  handle: { height: SHEET_HANDLE_AREA, alignItems: "center", justifyContent: "center" },
  list: { flex: 1 },
});
