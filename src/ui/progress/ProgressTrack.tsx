/*
 * Draws the faint background of a progress bar and hands its measured width to a render function.
 * The width starts at 0 and the children are left out until layout reports more, so they can
 * compute with a real width from their first render.
 */
import { type ReactNode, useState } from "react";
import { StyleSheet, View } from "react-native";

interface Props {
  height: number;
  color: string;
  trackOpacity: number;
  /** Drawn over the track, given its measured width. */
  children: (width: number) => ReactNode;
}

/** Track of a linear progress bar. */
export function ProgressTrack({ height, color, trackOpacity, children }: Props) {
  const [width, setWidth] = useState(0);
  return (
    <View
      role="progressbar"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.bar, { height, borderRadius: height / 2 }]}
    >
      <View style={[StyleSheet.absoluteFill, { backgroundColor: color, opacity: trackOpacity }]} />
      {width > 0 && children(width)}
    </View>
  );
}

/**
 * Clips the children to the rounded ends; the sweep of the indeterminate bar starts and ends
 * outside them.
 */
const styles = StyleSheet.create({ bar: { overflow: "hidden" } });
