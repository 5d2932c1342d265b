import { type ComponentProps, useMemo } from "react";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { IS_RTL } from "@/i18n/direction";
import { MAP_RAIL_EDGE_RESERVE } from "@/map/rail/metrics";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";
import { useRootViewSize } from "@/platform/rootViewSize";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { MapShade } from "./MapShade";

/** Height of the distance readout and the close button, from the bottom edge. */
const READOUTS_PX = 230;
/** Height over which the gradient behind the texts ends. */
const FADE_PX = 40;
/** Side margin of the framed content: the rail and half of a marker. */
const SIDE_PX = MAP_RAIL_EDGE_RESERVE + 24;
/** In a low window the buttons stand in two columns, and the texts take a share of the width. */
const LOW_RAIL_PX = SIDE_PX + 64;
const LOW_TEXTS_SHARE = 0.4;

interface Props extends Omit<
  ComponentProps<typeof TrailMapView>,
  "width" | "height" | "framePadding"
> {
  /** Height of the texts at the top. */
  headerHeight: number;
}

/** Map of the trail that fills the window. It frames its content clear of the texts and buttons. */
export function TrailMap({ headerHeight, ...props }: Props) {
  const { width, height } = useRootViewSize();
  const { top, bottom } = useSafeAreaInsets();
  const header = top + Math.min(headerHeight, height * 0.35) + FADE_PX;
  const readouts = bottom + Math.min(READOUTS_PX, height * 0.35) + FADE_PX;
  const isLow = isLowWindow({ width, height });
  const framePadding = useMemo(() => {
    const texts = isLow ? width * LOW_TEXTS_SHARE : SIDE_PX;
    const rail = isLow ? LOW_RAIL_PX : SIDE_PX;
    return {
      top: Math.max(top + height * 0.15, isLow ? 0 : header),
      bottom: Math.max(bottom + height * 0.2, isLow ? 0 : readouts),
      left: IS_RTL ? rail : texts,
      right: IS_RTL ? texts : rail,
    };
  }, [top, bottom, width, height, isLow, header, readouts]);
  return (
    <>
      <TrailMapView
        {...props}
        width={width}
        height={height}
        borderRadius={0}
        framePadding={framePadding}
        frameUser
        headingIndicator
      />
      {isLow ? (
        <MapShade top={0} bottom={0} start={width * LOW_TEXTS_SHARE} />
      ) : (
        <MapShade top={header} bottom={readouts} start={0} />
      )}
    </>
  );
}
