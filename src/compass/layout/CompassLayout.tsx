import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { CANVAS_SIZE, DIAL_REACH } from "@/compass/dial/geometry";
import { isStart } from "@/i18n/direction";
import { useAppStore } from "@/store/appStore";
import { SafeArea } from "@/ui/layout/SafeArea";
import { FloatingNotices } from "@/ui/status/FloatingNotices";
import { DETAILS_HEIGHT, LOCK_GAP, NEARBY_TRAY_GAP } from "./dialFit";
import { useDialRoom } from "./useDialRoom";

interface Props {
  /** The title, or the card of what the phone points at. */
  header: ReactNode;
  /** Round buttons in the upper corner at the end side. */
  controls: ReactNode;
  /** Problems and hints, one below the other. */
  notices: ReactNode;
  /** Coordinates and weather, or the lower part of a card. */
  details: ReactNode;
  dial: ReactNode;
  /** Buttons below the dial. */
  actions: ReactNode;
  tray: ReactNode;
}

/** The dial in the middle of an upright screen, or beside everything else in a low one. */
export function CompassLayout(props: Props) {
  const { header, controls, notices, details, dial, actions, tray } = props;
  const { isAside, isTight, compassScale, bottomPadding, tabBarClearance } = useDialRoom();
  const fabSide = useAppStore((state) => state.fabSide);
  const above = (
    <>
      {header}
      <FloatingNotices>{notices}</FloatingNotices>
      <View style={styles.details}>{details}</View>
      <View style={styles.controls}>{controls}</View>
    </>
  );
  if (!isAside) {
    return (
      <SafeArea style={styles.fill}>
        {/* Absolute children ignore the padding of their parent. */}
        <View style={styles.fill}>
          {above}
          <View style={[styles.middle, { paddingBottom: bottomPadding }]}>
            {dial}
            <View style={[styles.actionsBelow, isTight && styles.row]}>{actions}</View>
          </View>
          <View style={[styles.tray, { bottom: tabBarClearance + NEARBY_TRAY_GAP }]}>{tray}</View>
        </View>
      </SafeArea>
    );
  }
  // The dial stands on the side without the floating button.
  const isFabAtStart = isStart(fabSide);
  const flexDirection = isFabAtStart ? "row" : "row-reverse";
  // Otherwise the floating button would cover the first one.
  const justifyContent = isFabAtStart ? "flex-end" : "flex-start";
  const side = CANVAS_SIZE * compassScale;
  const margin = DIAL_REACH * compassScale - side / 2 + EDGE;
  return (
    <SafeArea style={[styles.fill, { flexDirection }]}>
      <View style={styles.beside}>
        {above}
        <View style={[styles.actionsBeside, styles.row, { justifyContent }]}>{actions}</View>
        {tray}
      </View>
      <View style={[styles.corner, { margin, width: side, height: side }]}>{dial}</View>
    </SafeArea>
  );
}

const EDGE = 16;
const TOP_CONTROLS_OFFSET = 12;

const styles = StyleSheet.create({
  // Without a `zIndex`, Android flattens these views, and that of their children competes with the floating menu.
  fill: { flex: 1, zIndex: 0 },
  // Reserved for the elevation, which comes later than the coordinates.
  details: {
    minHeight: DETAILS_HEIGHT,
    paddingHorizontal: 16,
    gap: 8,
    alignItems: "flex-start",
    // The cards of many pins in one direction reach over the dial.
    zIndex: 1,
  },
  controls: {
    position: "absolute",
    top: TOP_CONTROLS_OFFSET,
    end: 16,
    gap: 8,
    alignItems: "flex-end",
    zIndex: 1,
  },
  middle: { flex: 1, alignItems: "center", justifyContent: "center", pointerEvents: "box-none" },
  tray: { position: "absolute", start: 0, end: 0, pointerEvents: "none" },
  corner: { alignItems: "center", justifyContent: "center" },
  beside: { flex: 1, pointerEvents: "box-none" },
  actionsBelow: {
    marginTop: LOCK_GAP,
    paddingHorizontal: EDGE,
    alignItems: "center",
    // Long texts wrap into two rows.
    justifyContent: "center",
    gap: 12,
    pointerEvents: "box-none",
  },
  actionsBeside: { paddingHorizontal: 16, marginTop: 12, marginBottom: 8 },
  row: { flexDirection: "row", flexWrap: "wrap", alignItems: "center", gap: 12 },
});
