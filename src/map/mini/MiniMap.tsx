import { lazy, Suspense, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { untilLoaded } from "@/platform/untilLoaded";
import type { MiniMapProps } from "./MiniMapView";
import { miniMapSize } from "./miniMapSize";

/** The map's code comes with the first map. */
const MiniMapView = lazy(async () => ({
  default: (await untilLoaded("a small map", () => import("./MiniMapView"))).MiniMapView,
}));

/** A square map for sheets and screens, which can be opened over the whole window. */
export function MiniMap(props: Omit<MiniMapProps, "side">) {
  const { surfaceContainer } = useM3Colors();
  const { height } = useWindowDimensions();
  const [width, setWidth] = useState(0);
  const side = miniMapSize(width, height);
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.row, { minHeight: side }]}
    >
      {side > 0 && (
        <View
          style={[styles.frame, { width: side, height: side, backgroundColor: surfaceContainer }]}
        >
          <Suspense>
            <MiniMapView {...props} side={side} />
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
