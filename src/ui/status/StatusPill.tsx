/*
 * Folds a screen's collapsed issues into one small button that hands over to `onExpand` when
 * pressed. The most severe issue picks the first icon, and the number of issues decides whether a
 * count or that issue's own `pillIcon` stands beside it. `resolvePillPlacement` finds the position
 * between the header elements and may ask for a compact pill, which keeps the first icon only.
 */
import { StyleSheet } from "react-native";
import Animated, { ZoomIn, ZoomOut } from "react-native-reanimated";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { type ObstacleFrame, resolvePillPlacement } from "./pillPlacement";
import { BANNER_GAP } from "./StatusBanner";
import type { StatusIssue } from "./StatusIssue";
import { useStatusBannerColors } from "./useStatusBannerColors";

export const STATUS_PILL_HEIGHT = 32;

const INNER_GAP = BANNER_GAP - 2;
/**
 * Two slots of 14 and the gap between them, plus 10 at each side: 48 = 2 * 14 + 2 * 10. It has to
 * follow the slot width in `styles`.
 */
const FULL_WIDTH = 48 + INNER_GAP;
const RANK = { critical: 2, warning: 1, info: 0 };

interface Props {
  pills: readonly StatusIssue[];
  onExpand: () => void;
  /** 0 before the first layout. */
  containerWidth: number;
  /** Header elements that the pill keeps clear of. */
  obstacles?: readonly ObstacleFrame[];
  top?: number;
}

/** All collapsed issues as one pill in a screen's header, in the colours of the most severe. */
export function StatusPill({ pills, onExpand, containerWidth, obstacles = [], top = 0 }: Props) {
  const t = useT();
  // At equal rank the earlier issue is kept, so warning, critical, critical yields the second one.
  const worst = pills.reduce<StatusIssue | undefined>(
    (found, pill) => (found && RANK[found.severity] >= RANK[pill.severity] ? found : pill),
    undefined,
  );
  // Hooks have to run in each render, so this call precedes the early return and uses "info" for
  // an empty list.
  const { bg, fg } = useStatusBannerColors(worst?.severity ?? "info");
  if (!worst || containerWidth <= 0) return null;

  const { left, compact } = resolvePillPlacement(
    containerWidth,
    obstacles,
    FULL_WIDTH,
    STATUS_PILL_HEIGHT,
    BANNER_GAP,
  );
  // Also turns `left` into a distance from the right edge: in a container of 300, a left of 98 and
  // a width of 54 give a start of 148.
  const width = compact ? STATUS_PILL_HEIGHT : FULL_WIDTH;
  // A message's own full stop is dropped, or joining would double it: "No GPS." and "No compass."
  // become "No GPS. No compass".
  const warnings = pills
    .map((pill) => (pill.accessibilityLabel ?? pill.message).replace(/\.$/, ""))
    .join(". ");
  return (
    <Animated.View
      entering={ZoomIn.duration(200)}
      exiting={ZoomOut.duration(160)}
      // Frames are measured from the left, also in right-to-left layouts.
      style={[styles.place, { top, start: IS_RTL ? containerWidth - left - width : left }]}
    >
      <PlatformPressable
        accessibilityLabel={t("a11y.statusPill.expand", { warnings })}
        hitSlop={8}
        haptic={hapticTabSwitch}
        onPress={onExpand}
        style={[styles.pill, { width, backgroundColor: bg }]}
      >
        <FaIcon
          name={worst.severity === "info" ? "circle-info" : "triangle-exclamation"}
          size={14}
          color={fg}
          style={styles.slot}
        />
        {!compact &&
          (pills.length > 1 ? (
            <Text allowFontScaling={false} style={[styles.slot, styles.count, { color: fg }]}>
              {pills.length}
            </Text>
          ) : (
            <FaIcon name={worst.pillIcon} size={14} color={fg} style={styles.slot} />
          ))}
      </PlatformPressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: "absolute" },
  pill: {
    height: STATUS_PILL_HEIGHT,
    borderRadius: STATUS_PILL_HEIGHT / 2,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: INNER_GAP,
  },
  slot: { width: 14, textAlign: "center" },
  count: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 18 },
});
