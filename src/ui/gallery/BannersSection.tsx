/*
 * Shows status messages in both of their forms, as banners and as a collapsed pill, next to some
 * standalone banners. Three sample issues go through useCollapsibleStatus, which returns what to
 * show as banners, what to show as pills, and the handlers to switch between them. The header
 * stands in for a screen's title bar: its width and the frame of its title block are measured on
 * layout and passed to the pill as the space it has and the obstacle in it. A button at the bottom
 * switches one issue on and off.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { EMPTY_FRAME, frameOf } from "@/ui/status/pillPlacement";
import { StatusBanner } from "@/ui/status/StatusBanner";
import { StatusBannerStack } from "@/ui/status/StatusBannerStack";
import type { StatusIssue } from "@/ui/status/StatusIssue";
import { STATUS_PILL_HEIGHT, StatusPill } from "@/ui/status/StatusPill";
import { FLICKER_SETTLE_MS, useCollapsibleStatus } from "@/ui/status/useCollapsibleStatus";

export function BannersSection() {
  const colors = useM3Colors();
  // Drives the active flag of the weakGps issue only; the other two issues stay active.
  const [weak, setWeak] = useState(true);
  // Stays 0 until the header's first layout, so the pill first renders without a real width.
  const [width, setWidth] = useState(0);
  // Frame of the title block, relative to the header. It starts as EMPTY_FRAME, since the block's
  // place is known only after layout.
  const [title, setTitle] = useState(EMPTY_FRAME);
  // An inactive issue stays in the list with active set to false, rather than being left out.
  const issues: StatusIssue[] = [
    {
      key: "location",
      active: true,
      severity: "critical",
      message: "Location is off",
      pillIcon: "location-crosshairs",
      onPress: () => {},
    },
    {
      key: "weakGps",
      active: weak,
      severity: "warning",
      message: "The position is imprecise. Step away from walls and trees.",
      pillIcon: "satellite-dish",
      settleMs: FLICKER_SETTLE_MS,
    },
    {
      key: "reroute",
      active: true,
      severity: "info",
      message: "Looking for a new route",
      pillIcon: "arrows-rotate",
    },
  ];
  // Collapsing is started from the banner stack and expanding from the pill, so both must get
  // their handlers from this one call.
  const { banners, pills, collapse, expandAll } = useCollapsibleStatus(issues);
  return (
    <View>
      <View style={styles.header} onLayout={(event) => setWidth(event.nativeEvent.layout.width)}>
        <View
          onLayout={(event) => setTitle(frameOf(event))}
          style={[styles.title, { backgroundColor: colors.surfaceContainerHigh }]}
        />
        <StatusPill
          pills={pills}
          onExpand={expandAll}
          containerWidth={width}
          obstacles={[title]}
          top={8}
        />
      </View>
      <StatusBannerStack banners={banners} onCollapse={collapse} />
      <StatusBanner severity="critical" message="A plain critical banner" />
      <StatusBanner severity="warning" message="A warning that can be pressed" onPress={() => {}} />
      <StatusBanner severity="info" message="Plain information" />
      <View style={styles.action}>
        <Button
          variant="secondary"
          title={weak ? "End the weak signal" : "Weaken the signal"}
          onPress={() => setWeak(!weak)}
        />
      </View>
    </View>
  );
}

/**
 * The title's margins of 8 above and below add up to the header's extra 16, and the pill's top of
 * 8 lines it up with the title.
 */
const styles = StyleSheet.create({
  header: { height: STATUS_PILL_HEIGHT + 16, marginHorizontal: 16 },
  title: { width: 150, height: STATUS_PILL_HEIGHT, marginVertical: 8, borderRadius: 8 },
  action: { paddingHorizontal: 16 },
});
