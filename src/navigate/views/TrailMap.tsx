import { type ComponentProps, useMemo } from "react";
import { useWindowDimensions } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { MAP_RAIL_EDGE_RESERVE } from "@/map/rail/metrics";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";

/** The distance and the way out, from the lower edge. */
const READOUTS_PX = 230;
const SIDE_PX = MAP_RAIL_EDGE_RESERVE + 12;

type Props = Omit<ComponentProps<typeof TrailMapView>, "width" | "height" | "framePadding">;

/** The way on a map that fills the window; what is framed keeps clear of the texts over it. */
export function TrailMap(props: Props) {
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const framePadding = useMemo(
    () => ({
      top: top + height * 0.15,
      bottom: bottom + Math.max(height * 0.2, Math.min(READOUTS_PX, height * 0.35)),
      left: SIDE_PX,
      right: SIDE_PX,
    }),
    [top, bottom, height],
  );
  return (
    <TrailMapView
      {...props}
      width={width}
      height={height}
      borderRadius={0}
      framePadding={framePadding}
      frameUser
      headingIndicator
    />
  );
}
