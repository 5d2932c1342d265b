/*
 * Renders the floating button, the menu above it and a scrim behind both, all driven by a single
 * open flag. The flag feeds one tween, whose progress fades the scrim, turns the arrow and grows
 * each menu item, so opening and closing stay in step. Sizes and the number of columns are
 * computed from the window and the item count on each render. The menu is mounted at the first
 * opening and then kept, since the items need to be there while they shrink away. Every change of
 * the flag is reported to the parent, and unmounting reports a closed menu.
 */
import {
  type ComponentRef,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import Animated, { Easing, useAnimatedStyle } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { isStart } from "@/i18n/direction";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { Scrim } from "@/ui/dialog/Scrim";
import { useModalFocus } from "@/ui/dialog/useModalFocus";
import { M3Arrow } from "@/ui/icons/M3Arrow";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import { OWN_FADING_LAYER } from "@/ui/surface/ownLayer";
import { useTween } from "@/ui/useTween";
import { FAB_ARROW_RATIO, FAB_BOTTOM, FAB_EDGE_MARGIN, fabSizes, stackColumns } from "./fabLayout";
import { FabMenuItem } from "./FabMenuItem";

/**
 * An action of the menu. The item draws its own button through render, while the stack adds the
 * label and the animation around it.
 */
export interface FabItem {
  /**
   * Must be unique among the items; the key of a column's first item also serves as the key of
   * that column.
   */
  key: string;
  label: string;
  beta?: boolean;
  /** `closeThen` returns a press handler that closes the menu and runs the action. */
  render: (closeThen: (action: () => void) => () => void, scale: number) => ReactNode;
}

interface Props {
  /** From top to bottom. */
  items: readonly FabItem[];
  /** Physical side of the screen, independent of the reading direction. */
  side: "left" | "right";
  /**
   * Called with false on mount, then after each change, and with false again on unmount.
   */
  onOpenChange?: (open: boolean) => void;
}

/**
 * Opacity at full progress; halfway through the tween the scrim has 0.225.
 */
const SCRIM_OPACITY = 0.45;
/**
 * Opening starts fast and slows down at the end; closing is shorter and speeds up instead.
 */
const OPEN = { duration: 260, easing: Easing.out(Easing.cubic) };
const CLOSE = { duration: 200, easing: Easing.in(Easing.cubic) };

/** The floating action button with its menu. */
export function PellmoraFabStack({ items, side, onOpenChange }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const { start, end } = useSideInsets();
  const [open, setOpen] = useState(false);
  // Keeps the menu unmounted until it is first needed. It never goes back to false, because
  // unmounting on close would cut off the closing animation.
  const [wasOpened, setWasOpened] = useState(false);
  // Set during rendering, so React renders again before it commits and the menu is there in the
  // same update that opens it. The check for wasOpened stops this from looping.
  if (open && !wasOpened) setWasOpened(true);
  const progress = useTween(open ? 1 : 0, open ? OPEN : CLOSE);
  // The scale depends on the number of items, so adding one can shrink the whole menu. In a window
  // 390 high without insets, 8 items don't fit one column even at the smallest scale and are split
  // into two of 4.
  const sizes = fabSizes({ height, top, bottom }, items.length);
  // The last column is the longest. The menu's flex direction is reversed at the start side, which
  // puts that column next to the screen's edge on both sides.
  const columns = stackColumns(items, sizes.columns);
  // Turns the physical side into a logical one, because the styles below use start and end, which
  // swap in a right-to-left layout.
  const atStart = isStart(side);
  const alignItems = atStart ? "flex-start" : "flex-end";

  // Reads the latest onOpenChange without being a dependency of the effects, so a parent that
  // passes a new function on each render doesn't trigger another report.
  const report = useEffectEvent((isOpen: boolean) => onOpenChange?.(isOpen));
  useEffect(() => report(open), [open]);
  // The empty dependencies make this cleanup run on unmount only. Without it, a parent would go on
  // believing the menu is open after the stack has disappeared with it open.
  useEffect(() => () => report(false), []);
  // Wraps the menu and the main button but not the scrim, so the button belongs to the same focus
  // area as the items.
  const column = useRef<ComponentRef<typeof View>>(null);
  useModalFocus(column, open, () => setOpen(false));

  // Passed to each item's render. The action runs in the same press and doesn't wait for the
  // closing animation.
  const closeThen = (action: () => void) => () => {
    setOpen(false);
    action();
  };
  const scrim = useAnimatedStyle(() => ({ opacity: SCRIM_OPACITY * progress.get() }));
  // Half a turn over the whole tween, so the arrow points the opposite way while the menu is open;
  // a progress of 0.5 gives 90 degrees.
  const turned = useAnimatedStyle(() => ({
    transform: [{ rotate: `${180 * progress.get()}deg` }],
  }));
  return (
    <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      <Animated.View
        aria-hidden
        pointerEvents={open ? "auto" : "none"}
        // On its own layer, since Chromium without a graphics card would draw dark boxes around the
        // menu's items.
        style={[styles.scrim, OWN_FADING_LAYER, scrim]}
      >
        <Scrim onPress={() => setOpen(false)} style={StyleSheet.absoluteFill} />
      </Animated.View>
      <View
        ref={column}
        pointerEvents="box-none"
        style={[
          styles.column,
          {
            // In a very low window, it makes room for the map's controls above it.
            bottom: Math.min(FAB_BOTTOM, height - 220) + bottom,
            start: FAB_EDGE_MARGIN + start,
            end: FAB_EDGE_MARGIN + end,
            alignItems,
          },
        ]}
      >
        {wasOpened && (
          <View
            pointerEvents="box-none"
            style={[styles.menu, { flexDirection: atStart ? "row-reverse" : "row" }]}
          >
            {columns.map((stack) => (
              <View
                key={stack[0]!.key}
                pointerEvents="box-none"
                style={[styles.stack, { alignItems }]}
              >
                {stack.map((item, index) => (
                  <FabMenuItem
                    key={item.key}
                    index={stack.length - 1 - index}
                    count={stack.length}
                    label={item.label}
                    beta={item.beta}
                    open={open}
                    progress={progress}
                    sizes={sizes}
                    reversed={atStart}
                  >
                    {item.render(closeThen, sizes.scale)}
                  </FabMenuItem>
                ))}
              </View>
            ))}
          </View>
        )}
        <View>
          <PlatformPressable
            accessibilityLabel={t("a11y.home.actionsButton")}
            accessibilityState={{ expanded: open }}
            rippleColor="rgba(255,255,255,0.12)"
            haptic={hapticTabSwitch}
            onPress={() => setOpen(!open)}
            style={[
              styles.main,
              {
                width: sizes.main,
                height: sizes.main,
                borderRadius: sizes.main / 2,
                backgroundColor: colors.primary,
              },
            ]}
          >
            <Animated.View style={turned}>
              <M3Arrow size={sizes.main * FAB_ARROW_RATIO} color={colors.onPrimary} />
            </Animated.View>
          </PlatformPressable>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  scrim: {
    position: "absolute",
    // Covers the safe-area margins of the parent, too.
    top: -200,
    left: -200,
    right: -200,
    bottom: -200,
    backgroundColor: "#000000",
  },
  column: { position: "absolute" },
  menu: { alignItems: "flex-end", gap: FAB_EDGE_MARGIN },
  stack: { flexShrink: 1 },
  main: { alignItems: "center", justifyContent: "center" },
});
