import { StyleSheet, View } from "react-native";
import { getTimeLocale, useT } from "@/i18n";
import { MAP_RAIL_EDGE_RESERVE } from "@/map/rail/metrics";
import { ThemeContext, useM3Colors } from "@/theme/ThemeContext";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import type { ObstacleFrame } from "@/ui/status/pillPlacement";
import { BANNER_GAP, BANNER_INSET } from "@/ui/status/StatusBanner";
import { StatusBannerStack } from "@/ui/status/StatusBannerStack";
import { STATUS_PILL_HEIGHT, StatusPill } from "@/ui/status/StatusPill";
import { useCollapsibleStatus } from "@/ui/status/useCollapsibleStatus";
import { LIVE_VIEW } from "@/ui/text/liveRegion";
import { alertIssues } from "@/weather/alertIssue";
import { useActiveAlerts } from "@/weather/useActiveAlerts";

interface Props {
  /** Top of the row with the pill; banners stand below it. */
  top: number;
  containerWidth: number;
  obstacles: readonly ObstacleFrame[];
  /** Width of the camera controls where they stand beside the rail. */
  besideRail?: number;
  hidden: boolean;
}

/** Active weather alerts: a banner first, which collapses into a pill. */
export function MapWeatherAlerts({
  top,
  containerWidth,
  obstacles,
  besideRail = 0,
  hidden,
}: Props) {
  const t = useT();
  const end = MAP_RAIL_EDGE_RESERVE + besideRail + BANNER_GAP - BANNER_INSET + useSideInsets().end;
  const { alerts, now } = useActiveAlerts();
  const { banners, pills, collapse, expandAll } = useCollapsibleStatus(
    alertIssues(alerts, now, t, getTimeLocale()),
  );
  const colors = useM3Colors();
  if (hidden) return null;
  // Over the map, minor alerts take the colours of the other map controls.
  const overMap = {
    ...colors,
    surfaceContainerHigh: colors.secondaryContainer,
    onSurfaceVariant: colors.onSecondaryContainer,
  };
  const isButton = banners.some(({ onPress }) => onPress);
  return (
    <ThemeContext value={overMap}>
      <View style={[styles.pill, { top }]}>
        <StatusPill
          pills={pills}
          onExpand={expandAll}
          containerWidth={containerWidth}
          obstacles={obstacles}
          top={(PILL_COLLAPSED_SIZE - STATUS_PILL_HEIGHT) / 2}
        />
      </View>
      <View
        {...(isButton && ANNOUNCED)}
        style={[styles.banner, { top: top + PILL_COLLAPSED_SIZE + BANNER_GAP, end }]}
      >
        <StatusBannerStack isLive banners={banners} onCollapse={collapse} />
      </View>
    </ThemeContext>
  );
}

/** Makes browsers announce a banner that is a button. */
const ANNOUNCED = { role: "alert", ...LIVE_VIEW } as const;

const styles = StyleSheet.create({
  pill: {
    position: "absolute",
    start: 0,
    end: 0,
    height: PILL_COLLAPSED_SIZE,
    pointerEvents: "box-none",
  },
  banner: {
    position: "absolute",
    start: 0,
    minWidth: 180,
    maxWidth: 480,
    pointerEvents: "box-none",
  },
});
