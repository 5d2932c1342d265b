import { type ComponentProps, useMemo } from "react";
import { useWindowDimensions } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { TrailMapView } from "@/map/trailMapView/TrailMapView";

type Props = Omit<ComponentProps<typeof TrailMapView>, "width" | "height" | "framePadding">;

/** The way on a map that fills the window; what is framed keeps clear of the texts over it. */
export function TrailMap(props: Props) {
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const framePadding = useMemo(
    () => ({ top: top + height * 0.15, bottom: bottom + height * 0.2 }),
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
