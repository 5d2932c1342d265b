/*
 * Draws the round button that starts or stops a recording. It holds no state: the two flags from
 * the parent choose its colours, icon and label, and a press is handed back to the parent.
 */
import { StyleSheet } from "react-native";
import Animated from "react-native-reanimated";
import { useT } from "@/i18n";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { secondaryBorder } from "@/ui/buttons/secondaryBorder";
import { FAB_ITEM_SIZE } from "@/ui/fab/fabLayout";
import { FaIcon } from "@/ui/icons/FaIcon";
import { usePulse } from "@/ui/usePulse";

/** Lowest opacity, and the time until it is reached. */
const PULSE = { faded: 0.65, halfBeatMs: 700 };

interface Props {
  isRecording: boolean;
  /** True until there is a position. */
  isAcquiring: boolean;
  /**
   * Multiplies the button and its icon alike, so their proportions stay the same.
   */
  scale?: number;
  onPress: () => void;
}

/** Starts or stops a recording; pulses while recording. */
export function RecordButton({ isRecording, isAcquiring, scale = 1, onPress }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const pulse = usePulse(isRecording, PULSE.faded, PULSE.halfBeatMs);

  // Pairs of background and icon colour. The muted pair shows that there is no position yet; the
  // button can still be pressed.
  const idle = isAcquiring
    ? [colors.surfaceContainerHigh, colors.onSurfaceVariant]
    : [colors.secondaryContainer, colors.onSecondaryContainer];
  // Recording takes precedence over acquiring, so the button is red even before the first position
  // arrives. The border appears in neither of these states.
  const [backgroundColor, color] = isRecording ? [colors.error, colors.onError] : idle;
  const size = FAB_ITEM_SIZE * scale;
  return (
    <Animated.View style={pulse}>
      <PlatformPressable
        accessibilityLabel={t(isRecording ? "trail.stopRecording" : "trail.record")}
        haptic={hapticTabSwitch}
        onPress={onPress}
        style={[
          styles.round,
          { width: size, height: size, borderRadius: size / 2, backgroundColor },
          !isRecording && !isAcquiring && secondaryBorder(colors),
        ]}
      >
        <FaIcon name={isRecording ? "stop" : "route"} size={20 * scale} color={color!} solid />
      </PlatformPressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ round: { alignItems: "center", justifyContent: "center" } });
