/*
 * Draws one row with the GPS quality and the pill, or nothing when there is neither. Location and
 * accuracy come from the guidance store, the user's switch from the app store and the issues from
 * the caller. The row measures its own width and hands it to the pill.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useStore } from "zustand";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { GpsQualityIndicator } from "@/ui/progress/GpsQualityIndicator";
import { BANNER_GAP } from "@/ui/status/StatusBanner";
import type { StatusIssue } from "@/ui/status/StatusIssue";
import { STATUS_PILL_HEIGHT, StatusPill } from "@/ui/status/StatusPill";

interface Props {
  guidance: Guidance;
  pills: readonly StatusIssue[];
  /** Allows the GPS quality, if the user has switched it on. */
  hasQuality: boolean;
  onExpand: () => void;
}

/** GPS quality, and the pill for collapsed banners. */
export function StatusRow({ guidance, pills, hasQuality, onExpand }: Props) {
  const colors = useM3Colors();
  // Stays 0 until the first layout, so the pill is first rendered with a container width of 0.
  const [width, setWidth] = useState(0);
  const hasLocation = useStore(guidance.state, (state) => state.hasLocation);
  const accuracy = useStore(guidance.state, (state) => state.gps.accuracy);
  // The hook call stands first on purpose: behind `hasQuality &&` it would be skipped in some
  // renders, which React doesn't allow.
  const showsQuality = useAppStore((state) => state.showGpsQuality) && hasQuality && hasLocation;
  if (!showsQuality && pills.length === 0) return null;
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.row, pills.length > 0 && styles.withPill]}
    >
      {showsQuality && (
        <View style={pills.length > 0 ? styles.besidePill : styles.dots}>
          <GpsQualityIndicator accuracy={accuracy} colors={colors} />
        </View>
      )}
      <StatusPill pills={pills} onExpand={onExpand} containerWidth={width} />
    </View>
  );
}

/**
 * `box-none` lets touches on the empty part of the row through to what lies beneath, while the
 * pill can still be pressed.
 */
const styles = StyleSheet.create({
  row: { pointerEvents: "box-none" },
  withPill: { minHeight: STATUS_PILL_HEIGHT + BANNER_GAP },
  dots: { marginBottom: 6, pointerEvents: "none" },
  besidePill: { height: STATUS_PILL_HEIGHT, justifyContent: "center", pointerEvents: "none" },
});
