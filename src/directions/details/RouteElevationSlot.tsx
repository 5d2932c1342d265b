import { type ReactNode, useState } from "react";
import { StyleSheet, View } from "react-native";
import { ChartSpacer } from "./ChartSpacer";

interface Props {
  accessibilityLabel: string;
  children?: ReactNode;
}

/** A box as large as a route's elevation chart, so that the sheet keeps its height in each mode. */
export function RouteElevationSlot({ accessibilityLabel, children }: Props) {
  const [width, setWidth] = useState(0);
  return (
    <View
      accessible
      role="img"
      aria-label={accessibilityLabel}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <ChartSpacer width={width} />
      <View style={StyleSheet.absoluteFill}>{children}</View>
    </View>
  );
}
