/*
 * Shows a pill-shaped button that fades and slides in and out as `visible` changes. A single tween
 * from 0 to 1 drives opacity, offset and display together, while `loading` swaps the icon for a
 * spinner and blocks presses. The search itself is up to `onPress`.
 */
import { StyleSheet } from "react-native";
import Animated, { Easing, useAnimatedStyle } from "react-native-reanimated";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { Text } from "@/ui/text/Text";
import { useTween } from "@/ui/useTween";

const HEIGHT = 44;
/**
 * Distance of the slide, about 14.7 px.
 */
const SEARCH_HERE_RISE = HEIGHT / 3;
const FADE = { duration: 180, easing: Easing.out(Easing.quad) };

interface Props {
  visible: boolean;
  /**
   * Doesn't hide the button; it stays in place, busy and disabled.
   */
  loading: boolean;
  onPress: () => void;
}

/** Searches around the centre of the map. */
export function SearchHereButton({ visible, loading, onPress }: Props) {
  const t = useT();
  const { primary, onPrimary } = useM3Colors();
  const progress = useTween(visible ? 1 : 0, FADE);
  // Halfway, at 0.5, the button is half opaque and about 7.3 px below its place. `display` turns
  // to "none" at exactly 0, so the fade-out can finish before the button leaves the layout.
  const look = useAnimatedStyle(() => ({
    // Also removed from the tab order.
    display: progress.get() === 0 ? "none" : "flex",
    opacity: progress.get(),
    transform: [{ translateY: (1 - progress.get()) * SEARCH_HERE_RISE }],
  }));
  // `visible` disables the button and hides it from screen readers at once, while the tween is
  // still running. Without that, a press during the fade-out would start a search.
  return (
    <Animated.View aria-hidden={!visible} style={[styles.place, look]}>
      <PlatformPressable
        disabled={!visible || loading}
        haptic={hapticTabSwitch}
        rippleColor="rgba(255,255,255,0.12)"
        accessibilityLabel={t("geocache.searchHere")}
        accessibilityState={{ busy: loading, disabled: loading }}
        onPress={onPress}
        style={[styles.pill, { backgroundColor: primary }]}
      >
        {loading ? (
          <M3Spinner size={16} strokeWidth={2.5} color={onPrimary} />
        ) : (
          <FaIcon name="magnifying-glass" size={15} color={onPrimary} solid />
        )}
        <Text style={[styles.label, { color: onPrimary }]}>{t("geocache.searchHere")}</Text>
      </PlatformPressable>
    </Animated.View>
  );
}

/**
 * Half the height as radius gives fully round ends; both follow `HEIGHT`, as the slide does.
 */
const styles = StyleSheet.create({
  place: { alignSelf: "center" },
  pill: {
    height: HEIGHT,
    borderRadius: HEIGHT / 2,
    flexDirection: "row",
    alignItems: "center",
    gap: 10,
    paddingHorizontal: 20,
    boxShadow: "0 2px 8px rgba(0,0,0,0.18)",
  },
  label: { fontFamily: Fonts.semiBold, fontSize: 15 },
});
