import { lazy, Suspense, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { untilLoaded } from "@/platform/untilLoaded";
import { useM3Colors } from "@/theme/ThemeContext";
import type { MiniMapProps } from "./MiniMapView";

/** Loaded with the first map, not at startup. */
const MiniMapView = lazy(async () => ({
  default: (await untilLoaded("a small map", () => import("./MiniMapView"))).MiniMapView,
}));

/** Side of the square map: its width, but at most half the height of the window. */
export function miniMapSize(width: number, windowHeight: number): number {
  return width > 0 ? Math.min(width, windowHeight / 2) : 0;
}

interface Props extends Omit<MiniMapProps, "width" | "height"> {
  /** Makes the map fill the width up to this height; without it the map is a square. */
  maxHeight?: number;
}

/** Small map for sheets and screens, which can be opened over the whole window. */
export function MiniMap({ maxHeight, ...props }: Props) {
  const { surfaceContainer } = useM3Colors();
  const window = useWindowDimensions();
  const [availableWidth, setAvailableWidth] = useState(0);
  const side = miniMapSize(availableWidth, window.height);
  const [width, height] =
    maxHeight === undefined ? [side, side] : [availableWidth, Math.min(availableWidth, maxHeight)];
  return (
    <View
      onLayout={({ nativeEvent }) => setAvailableWidth(nativeEvent.layout.width)}
      style={[styles.row, { minHeight: height }]}
    >
      {width > 0 && (
        <View style={[styles.frame, { width, height, backgroundColor: surfaceContainer }]}>
          <Suspense>
            <MiniMapView {...props} width={width} height={height} />
          </Suspense>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignSelf: "stretch", alignItems: "center" },
  frame: { borderRadius: 16, overflow: "hidden" },
});
