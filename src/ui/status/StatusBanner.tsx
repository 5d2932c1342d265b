/*
 * Shows a message in the colours of its severity and chooses how it behaves and is announced.
 * `StatusBanner` decides on the frame: with `onCollapse` the content goes into a
 * `CollapsibleShell`, otherwise it carries the frame itself. `BannerContent` then becomes a live
 * alert, or a button if there is something to press.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { IS_RTL } from "@/i18n/direction";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { LIVE_PART } from "@/ui/text/liveRegion";
import { Text } from "@/ui/text/Text";
import { CollapsibleShell } from "./CollapsibleShell";
import type { StatusSeverity } from "./StatusIssue";
import { useStatusBannerColors } from "./useStatusBannerColors";

/** Space below a banner. */
export const BANNER_GAP = 8;
/** Horizontal inset of a banner. */
export const BANNER_INSET = 16;

const DEFAULT_ICONS = {
  critical: "triangle-exclamation",
  warning: "triangle-exclamation",
  info: "circle-info",
} as const satisfies Record<StatusSeverity, GlyphName>;

interface Props {
  severity: StatusSeverity;
  message: string;
  icon?: GlyphName;
  onPress?: () => void;
  onLongPress?: () => void;
  onCollapse?: () => void;
  accessibilityLabel?: string;
  /**
   * For messages whose text keeps changing, such as one with a measured value: only the first text
   * is announced.
   */
  isMeasured?: boolean;
  /** Phones announce the banner even if it is a button; browsers need `LIVE_VIEW` around it. */
  isLive?: boolean;
}

/** A banner about a current problem. */
export function StatusBanner({ onCollapse, ...content }: Props) {
  const { bg, fg } = useStatusBannerColors(content.severity);
  const frame = [styles.frame, { backgroundColor: bg }];
  // The frame style goes to the outermost view only. Inside the shell the content gets none, so
  // the background also covers the chevron and the margins aren't applied twice.
  if (!onCollapse) return <BannerContent {...content} color={fg} style={frame} />;
  return (
    <CollapsibleShell color={fg} style={frame} onCollapse={onCollapse}>
      <BannerContent {...content} color={fg} />
    </CollapsibleShell>
  );
}

function BannerContent({
  severity,
  message,
  icon,
  onPress,
  onLongPress,
  accessibilityLabel = message,
  isMeasured = false,
  isLive = false,
  color,
  style,
}: Omit<Props, "onCollapse"> & { color: string; style?: object }) {
  // The message at mount; the state's setter is left out because it must not follow later changes.
  const [firstMessage] = useState(message);
  const [isTold, setTold] = useState(false);
  // Set while rendering, so that the changed text already appears with `aria-live` off. `isTold`
  // keeps this from looping and stays true until unmount, even if the first message comes back.
  if (isMeasured && !isTold && message !== firstMessage) setTold(true);
  // Critical problems interrupt the screen reader, others wait for a pause in its speech.
  const live = severity === "critical" ? "assertive" : "polite";
  const row = (
    <>
      <FaIcon name={icon ?? DEFAULT_ICONS[severity]} size={18} color={color} />
      <Text style={[styles.message, { color }]}>{message}</Text>
      {onPress && (
        <FaIcon
          name={IS_RTL ? "chevron-left" : "chevron-right"}
          size={14}
          color={color}
          style={styles.chevron}
        />
      )}
    </>
  );
  // A long press alone is enough to make the banner a button, but the chevron in the row needs
  // `onPress`.
  if (!onPress && !onLongPress) {
    return (
      <View
        accessible
        role="alert"
        aria-live={isTold ? "off" : live}
        aria-label={accessibilityLabel}
        style={[styles.row, style]}
      >
        {row}
      </View>
    );
  }
  // Returns undefined for a missing action, so the pressable gets no handler and there is no
  // haptic for a press that does nothing.
  const withHaptic = (action?: () => void) =>
    action &&
    (() => {
      hapticTabSwitch();
      action();
    });
  return (
    <PlatformPressable
      {...(isLive && LIVE_PART)}
      accessibilityLabel={accessibilityLabel}
      onPress={withHaptic(onPress)}
      onLongPress={withHaptic(onLongPress)}
      style={[styles.row, style]}
    >
      {row}
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({
  frame: { marginHorizontal: BANNER_INSET, marginBottom: BANNER_GAP, borderRadius: 12 },
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  message: { flex: 1, fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
  chevron: { opacity: 0.7 },
});
