/*
 * Places the status pill in a row between the wordmark and the controls at its end. Layout events
 * store the measured sizes in state, and the next render passes them to `StatusPill` as the
 * container width, the obstacles and the vertical offset.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { IS_BETA } from "@/platform/buildFlags";
import { PellmoraLogo } from "@/ui/icons/PellmoraLogo";
import { EMPTY_FRAME, frameOf } from "@/ui/status/pillPlacement";
import type { StatusIssue } from "@/ui/status/StatusIssue";
import { STATUS_PILL_HEIGHT, StatusPill } from "@/ui/status/StatusPill";
import { PIN_REVEAL_HEIGHT } from "./layout/dialFit";

interface Props {
  pills: readonly StatusIssue[];
  onExpand: () => void;
  /** Of the controls at the end of the row. */
  controlsWidth: number;
}

/** The wordmark and the folded problems. */
export function CompassHeader({ pills, onExpand, controlsWidth }: Props) {
  const t = useT();
  // Until the first layout the width is 0, and the height makes `top` 0.
  const [size, setSize] = useState({ width: 0, height: STATUS_PILL_HEIGHT });
  const [wordmark, setWordmark] = useState(EMPTY_FRAME);
  return (
    <View style={styles.header}>
      <View
        style={styles.row}
        onLayout={({ nativeEvent }) => {
          // Measured inside the header's padding, so the obstacles are relative to the row: with a
          // width of 360 and controls of 100, theirs starts at 260.
          const { width, height } = nativeEvent.layout;
          setSize({ width, height });
        }}
      >
        <View onLayout={(event) => setWordmark(frameOf(event))} style={styles.wordmark}>
          <PellmoraLogo accessibilityLabel={t("a11y.compass.pageTitle")} showBeta={IS_BETA} />
        </View>
        <StatusPill
          pills={pills}
          onExpand={onExpand}
          containerWidth={size.width}
          obstacles={[wordmark, { x: size.width - controlsWidth, width: controlsWidth }]}
          top={(size.height - STATUS_PILL_HEIGHT) / 2}
        />
      </View>
    </View>
  );
}

/**
 * `box-none` lets touches pass through the row's empty space but not its children. Without
 * `flex-start` the wordmark would stretch, and its measured frame would fill the whole row.
 */
const styles = StyleSheet.create({
  header: { height: PIN_REVEAL_HEIGHT, paddingHorizontal: 16, paddingTop: 12 },
  row: { pointerEvents: "box-none" },
  wordmark: { alignSelf: "flex-start" },
});
