import { type ComponentProps, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { useMapControls } from "@/map/controls/useMapControls";
import { MapRail } from "@/map/rail/MapRail";
import { VSEG_PILL_COLUMN_INSET } from "@/map/rail/metrics";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import type { Pin } from "@/store/types";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { FaIcon } from "@/ui/icons/FaIcon";
import { SheetGestureArea } from "@/ui/sheet/SheetGestureArea";
import { FrostedGlass } from "@/ui/surface/FrostedGlass";
import { MiniMapFullScreen } from "./MiniMapFullScreen";

type MapProps = ComponentProps<typeof TrailMapView>;

const EXPAND_SIZE = 36;
const EDGE = 10;
/** Aligns the centres of the rail's buttons with that of the expand button. */
const RAIL_EDGE = EDGE - (PILL_COLLAPSED_SIZE - EXPAND_SIZE) / 2;
/** Padding that keeps lines clear of the controls, and its maximum share of the map's width. */
const CONTROLS_PADDING = 64;
const MAX_CONTROLS_SHARE = 0.2;

function paddingBesideControls(width: number): MapProps["framePadding"] {
  const side = Math.min(CONTROLS_PADDING, width * MAX_CONTROLS_SHARE);
  return IS_RTL ? { left: side } : { right: side };
}

export interface MiniMapProps extends Omit<MapProps, "pin"> {
  pin: Pin | null;
  /** Adds a button that opens the map over the whole window. */
  expandable?: boolean;
  /** Label for screen readers, which then treat the map as one image. */
  mapAccessibilityLabel?: string;
}

export function MiniMapView({
  width,
  height,
  expandable = true,
  mapAccessibilityLabel,
  ...props
}: MiniMapProps) {
  const t = useT();
  const colors = useM3Colors();
  const { bearing, mapRef, faceNorth, fitAll } = useMapControls();
  const [isContentVisible, setContentVisible] = useState(true);
  const [isFullScreen, setFullScreen] = useState(false);
  const map: Omit<MapProps, "width" | "height"> = {
    pinCategory: props.pin?.category,
    headingIndicator: true,
    ...props,
  };
  const hasLine = props.trail != null || props.route != null;
  return (
    <>
      <SheetGestureArea style={StyleSheet.absoluteFill}>
        {/* Without `collapsable={false}`, React Native on Android would create these views only while
            the map has a label, and move the map into another view whenever that changes. */}
        <View
          collapsable={false}
          {...(mapAccessibilityLabel && {
            accessible: true,
            role: "img",
            "aria-label": mapAccessibilityLabel,
          })}
        >
          <View
            collapsable={false}
            importantForAccessibility={mapAccessibilityLabel ? "no-hide-descendants" : "auto"}
          >
            <TrailMapView
              {...map}
              ref={mapRef}
              width={width}
              height={height}
              framePadding={hasLine ? paddingBesideControls(width) : undefined}
              bearingShared={bearing}
              onContentVisibilityChange={setContentVisible}
              inScrollView
            />
          </View>
        </View>
      </SheetGestureArea>
      <MapRail
        compass={{ bearing, onPress: faceNorth }}
        fitAll={{ shown: !isContentVisible, onPress: fitAll }}
        style={{ top: RAIL_EDGE, end: RAIL_EDGE - VSEG_PILL_COLUMN_INSET }}
      />
      {expandable && (
        <>
          <FrostedGlass style={styles.expand}>
            <PlatformPressable
              accessibilityLabel={t("home.expandMap")}
              hitSlop={6}
              haptic={hapticTabSwitch}
              onPress={() => setFullScreen(true)}
              style={styles.press}
            >
              <FaIcon name="expand" size={15} color={colors.onSecondaryContainer} solid />
            </PlatformPressable>
          </FrostedGlass>
          <MiniMapFullScreen
            visible={isFullScreen}
            onClose={() => setFullScreen(false)}
            map={map}
          />
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  expand: {
    position: "absolute",
    bottom: EDGE,
    end: EDGE,
    borderRadius: EXPAND_SIZE / 2,
    // The hit slop of the button extends beyond the frame.
    overflow: "visible",
  },
  press: {
    width: EXPAND_SIZE,
    height: EXPAND_SIZE,
    borderRadius: EXPAND_SIZE / 2,
    alignItems: "center",
    justifyContent: "center",
  },
});
