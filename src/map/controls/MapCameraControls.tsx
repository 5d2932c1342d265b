/*
 * Renders a column of map controls at the end edge: the overview and follow switch, the rotation
 * toggle in follow mode and an optional button below. It keeps neither the mode nor the rotation
 * itself; presses go to the parent through callbacks, and the new values come back as props. The
 * position is the sum of fixed metrics, safe area insets and the shifts from the parent.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import {
  MAP_CAMERA_CONTROLS_BOTTOM,
  MAP_CAMERA_CONTROLS_HEIGHT,
  RAIL_GAP,
  RAIL_RIGHT,
  TWO_SEGMENT_SWITCH_HEIGHT,
  VSEG_PILL_COLUMN_INSET,
} from "@/map/rail/metrics";
import { useSideControlsFade } from "@/map/rail/useSideControlsFade";
import { VerticalSegmentedControl } from "@/map/rail/VerticalSegmentedControl";
import { announce } from "@/platform/screenReader";
import { ExpandingPillToggle } from "@/ui/choice/ExpandingPillToggle";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import type { CameraMode } from "./useMapCamera";

interface Rotation {
  /** The map turns with the direction of travel. */
  following: boolean;
  /**
   * The parent has to flip `following`; the toggle only shows the value it is given.
   */
  onToggle: () => void;
}

interface Props {
  mode: CameraMode;
  onModeChange: (mode: CameraMode) => void;
  rotation: Rotation;
  /**
   * When false, the switch disappears but its height stays reserved, so the rotation toggle
   * doesn't move up.
   */
  showModeSwitch?: boolean;
  /** Moves the column down, in px. */
  shiftDown?: number;
  /** Moves the column away from the end edge, in px. */
  shiftIn?: number;
  /**
   * The column stays mounted while hidden, so that it can fade; it then takes no touches and is
   * hidden from screen readers.
   */
  hidden?: boolean;
  /** A round button below the column. */
  below?: ReactNode;
}

/** Switch between the overview and the follow camera, above the floating button. */
export function MapCameraControls({
  mode,
  onModeChange,
  rotation,
  showModeSwitch = true,
  shiftDown = 0,
  shiftIn = 0,
  hidden = false,
  below,
}: Props) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const end = RAIL_RIGHT + useSideInsets().end + shiftIn;
  // Added to the height and subtracted from the bottom offset, so the column grows downwards only.
  // If it were 50 px, the box would be 50 px taller and start 50 px lower, leaving its top edge
  // and the switch in place.
  const belowPx = below ? RAIL_GAP + PILL_COLLAPSED_SIZE : 0;
  const fade = useSideControlsFade(hidden);
  return (
    <Animated.View
      pointerEvents={hidden ? "none" : "box-none"}
      aria-hidden={hidden}
      style={[
        styles.column,
        {
          height: MAP_CAMERA_CONTROLS_HEIGHT + belowPx,
          bottom: MAP_CAMERA_CONTROLS_BOTTOM - shiftDown + bottom - belowPx,
          end,
        },
        fade,
      ]}
    >
      <View style={styles.switch}>
        {showModeSwitch && (
          <VerticalSegmentedControl
            value={mode}
            options={[
              {
                key: "overview",
                icon: "magnifying-glass-minus",
                label: t("navigate.mapZoomOut"),
              },
              { key: "follow", icon: "magnifying-glass-plus", label: t("navigate.mapZoomIn") },
            ]}
            onChange={onModeChange}
          />
        )}
      </View>
      {mode === "follow" && (
        <View style={styles.toggle}>
          <MapRotationToggle {...rotation} />
        </View>
      )}
      {below && <View style={styles.below}>{below}</View>}
    </Animated.View>
  );
}

/**
 * The visible label names the current state, while `labels` passes both texts to the pill
 * whichever one is showing.
 */
function MapRotationToggle({ following, onToggle }: Rotation) {
  const t = useT();
  const followingLabel = t("navigate.mapFollowOrientation");
  const notFollowingLabel = t("navigate.mapNotFollowingOrientation");
  const label = following ? followingLabel : notFollowingLabel;
  return (
    <ExpandingPillToggle
      label={label}
      labels={[followingLabel, notFollowingLabel]}
      accessibilityLabel={label}
      persistFill={following}
      renderIcon={(color) => (
        <FaIcon name={following ? "video" : "video-slash"} size={15} color={color} solid />
      )}
      onPress={() => {
        onToggle();
        // `following` still has its value from before the press in this closure, so the opposite
        // label is the one that describes the new state.
        announce(following ? notFollowingLabel : followingLabel);
      }}
    />
  );
}

/**
 * `below` is positioned absolutely, so it takes no part in the column's flow or gaps and sits in
 * the extra height reserved for it at the bottom.
 */
const styles = StyleSheet.create({
  column: {
    position: "absolute",
    alignItems: "flex-end",
    gap: RAIL_GAP,
  },
  switch: { height: TWO_SEGMENT_SWITCH_HEIGHT },
  toggle: { paddingEnd: VSEG_PILL_COLUMN_INSET },
  below: { position: "absolute", bottom: 0, end: VSEG_PILL_COLUMN_INSET },
});
