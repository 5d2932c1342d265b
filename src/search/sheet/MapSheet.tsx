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
import { useM3Colors } from "@/theme/ThemeContext";
import { HandleBar } from "@/ui/sheet/SheetHandle";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { keyboardLift, MAP_SHEET_HANDLE_AREA, SNAP_SPRING } from "./sheetMotion";
import { useMapSheetDrag } from "./useMapSheetDrag";

/** In browsers, keeps a focused row above the window's edge. */
const scrollPaddingBottom = (px: number) =>
  Platform.OS === "web" ? ({ scrollPaddingBottom: px } as object) : null;

/** Height of the panel below the window, which shows when it is dragged beyond its highest snap. */
const OVERHANG = 40;

interface Props {
  /** Heights at which the sheet may rest, in rising order. */
  snapPoints: readonly number[];
  index: number;
  onIndexChange: (index: number) => void;
  /** The sheet's current height, which changes with each frame of a drag or an animation. */
  visibleHeight: SharedValue<number>;
  /** Greatest height. */
  ceiling: number;
  bottomInset: number;
  /** Null for the whole width of the window. */
  width: number | null;
  /** Distance from the start edge, if the sheet has a width. */
  start: number;
  header: ReactNode;
  /** When this changes, the list scrolls back to its top. */
  contentKey: unknown;
  children: ReactNode;
}

/** A panel over a map that can be dragged between a few heights, but not closed. */
export function MapSheet(props: Props) {
  const { snapPoints, index, onIndexChange, visibleHeight, ceiling, bottomInset } = props;
  const { width, start, contentKey } = props;
  const colors = useM3Colors();
  const panel = useRef<ComponentRef<typeof View>>(null);
  const { scrollY, onScroll } = useScrollEdgeFade();
  const drag = useMapSheetDrag({ panel, snapPoints, index, onIndexChange, visibleHeight, scrollY });

  const rest = snapPoints[index]!;
  useEffect(() => visibleHeight.set(withSpring(rest, SNAP_SPRING)), [visibleHeight, rest]);
  const list = useRef<ComponentRef<typeof Animated.ScrollView>>(null);
  useEffect(() => list.current?.scrollTo({ y: 0, animated: false }), [contentKey]);

  const keyboard = useKeyboardHeight();
  const covered = useDerivedValue(() => Math.max(0, keyboard.get() - bottomInset));
  const lift = useDerivedValue(() => keyboardLift(covered.get(), visibleHeight.get(), ceiling));
  const place = useAnimatedStyle(() => ({
    transform: [{ translateY: ceiling - visibleHeight.get() - lift.get() }],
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
          style={[styles.list, scrollPaddingBottom(ceiling - rest + bottomInset)]}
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
  handle: { height: MAP_SHEET_HANDLE_AREA, alignItems: "center", justifyContent: "center" },
  list: { flex: 1 },
});
