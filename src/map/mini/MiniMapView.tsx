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
/** The middles of all round controls lie equally far from their edges. */
const RAIL_EDGE = EDGE - (PILL_COLLAPSED_SIZE - EXPAND_SIZE) / 2;
/** The ends of a line keep clear of them, as far as a small map has room. */
const CONTROLS_PX = 64;
const CONTROLS_SHARE = 0.2;

function besideControls(width: number): MapProps["framePadding"] {
  const side = Math.min(CONTROLS_PX, width * CONTROLS_SHARE);
  return IS_RTL ? { left: side } : { right: side };
}

export interface MiniMapProps extends Omit<MapProps, "pin"> {
  pin: Pin | null;
  /** It can be opened over the whole window. */
  expandable?: boolean;
  /** Reads the whole map out as one picture. */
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
  const [isOpen, setOpen] = useState(false);
  const map: Omit<MapProps, "width" | "height"> = {
    pinCategory: props.pin?.category,
    headingIndicator: true,
    ...props,
  };
  const hasLine = props.trail != null || props.route != null;
  return (
    <>
      <SheetGestureArea style={StyleSheet.absoluteFill}>
        <View {...(mapAccessibilityLabel && { role: "img", "aria-label": mapAccessibilityLabel })}>
          <TrailMapView
            {...map}
            ref={mapRef}
            width={width}
            height={height}
            framePadding={hasLine ? besideControls(width) : undefined}
            bearingShared={bearing}
            onContentVisibilityChange={setContentVisible}
            inScrollView
          />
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
              onPress={() => setOpen(true)}
              style={styles.press}
            >
              <FaIcon name="expand" size={15} color={colors.onSecondaryContainer} solid />
            </PlatformPressable>
          </FrostedGlass>
          <MiniMapFullScreen visible={isOpen} onClose={() => setOpen(false)} map={map} />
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
    // A touch just beside it counts, too.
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
