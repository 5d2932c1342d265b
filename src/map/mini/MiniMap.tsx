import { lazy, Suspense, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { untilLoaded } from "@/platform/untilLoaded";
import type { MiniMapProps } from "./MiniMapView";

/** The map's code comes with the first map. */
const MiniMapView = lazy(async () => ({
  default: (await untilLoaded("a small map", () => import("./MiniMapView"))).MiniMapView,
}));

/** Side of a square map: the width, but at most half of the window's height. */
export function miniMapSize(width: number, windowHeight: number): number {
  return width > 0 ? Math.min(width, windowHeight / 2) : 0;
}

interface Props extends Omit<MiniMapProps, "width" | "height"> {
  /** Fills the width, no higher than this, where other things need the room; else it is a square. */
  maxHeight?: number;
}

/** A map for sheets and screens, which can be opened over the whole window. */
export function MiniMap({ maxHeight, ...props }: Props) {
  const { surfaceContainer } = useM3Colors();
  const window = useWindowDimensions();
  const [room, setRoom] = useState(0);
  const side = miniMapSize(room, window.height);
  const [width, height] =
    maxHeight === undefined ? [side, side] : [room, Math.min(room, maxHeight)];
  return (
    <View
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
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
