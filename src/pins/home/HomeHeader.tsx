/*
 * Lays out the wordmark, the status pill and the caller's controls in one row, using frames
 * measured after layout. Each onLayout stores its result in state, and the next render passes it
 * to the pill as an obstacle and checks whether the controls overlap the wordmark.
 */
import { type ReactNode, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useT } from "@/i18n";
import { IS_BETA } from "@/platform/buildFlags";
import { PellmoraLogo } from "@/ui/icons/PellmoraLogo";
import { EMPTY_FRAME, frameOf } from "@/ui/status/pillPlacement";
import type { StatusIssue } from "@/ui/status/StatusIssue";
import { STATUS_PILL_HEIGHT, StatusPill } from "@/ui/status/StatusPill";

interface Props {
  pills: readonly StatusIssue[];
  onExpand: () => void;
  /** Controls of the list. */
  children?: ReactNode;
}

/** Header with wordmark, status pill and the list's controls. */
export function HomeHeader({ pills, onExpand, children }: Props) {
  const t = useT();
  // Until the row is measured, the pill gets a width of 0 and a top of 0, since the starting
  // height equals its own.
  const [size, setSize] = useState({ width: 0, height: STATUS_PILL_HEIGHT });
  const [wordmark, setWordmark] = useState(EMPTY_FRAME);
  // Layout is reported relative to the parent, so both measured views must stay direct children of
  // the row to be comparable. Touching edges don't count as covered: with a wordmark from 0 to
  // 120, controls at 120 leave it visible and controls at 119 hide it.
  const [controls, setControls] = useState(EMPTY_FRAME);
  // An expanded control can cover the wordmark, which then fades out.
  const isCovered =
    controls.x < wordmark.x + wordmark.width && wordmark.x < controls.x + controls.width;
  return (
    <View
      style={styles.row}
      onLayout={({ nativeEvent }) => {
        const { width, height } = nativeEvent.layout;
        setSize({ width, height });
      }}
    >
      <Animated.View
        style={[FADE, { opacity: isCovered ? 0 : 1 }]}
        onLayout={(event) => setWordmark(frameOf(event))}
      >
        <PellmoraLogo
          accessibilityLabel={t("a11y.home.pageTitle")}
          showBeta={IS_BETA}
          betaInfoOnPress
        />
      </Animated.View>
      <StatusPill
        pills={pills}
        onExpand={onExpand}
        containerWidth={size.width}
        obstacles={[wordmark, controls]}
        top={(size.height - STATUS_PILL_HEIGHT) / 2}
      />
      <View style={styles.controls} onLayout={(event) => setControls(frameOf(event))}>
        {children}
      </View>
    </View>
  );
}

/**
 * Reanimated animates the opacity by itself whenever a render changes it.
 */
const FADE = { transitionProperty: "opacity", transitionDuration: 160 } as const;

const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    flexDirection: "row",
    alignItems: "center",
  },
  controls: { position: "absolute", end: 0, flexDirection: "row", gap: 8 },
});
