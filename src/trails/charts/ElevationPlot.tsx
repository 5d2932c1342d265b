import { useId, useRef, useState } from "react";
import { type GestureResponderEvent, StyleSheet, View, type ViewStyle } from "react-native";
import Svg, { Defs, LinearGradient, Path, Stop } from "react-native-svg";
import { IS_RTL } from "@/i18n/direction";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { Columns, YRange } from "@/trails/elevation/chartRange";
import { SheetGestureArea } from "@/ui/sheet/SheetGestureArea";
import { Text } from "@/ui/text/Text";
import { useTouchX } from "@/ui/useTouchX";
import { buildElevationPaths, columnY, PLOT_INSET_PX } from "./elevationPaths";
import { LABEL_HEIGHT_PX, labelStartPx } from "./labelStart";

export const ELEVATION_LINE_WIDTH = 2;
/** Opacity of the filled area at its top; it fades to 0 at the bottom. */
export const ELEVATION_FILL_TOP_OPACITY = 0.24;
const DOT_SIZE = 10;
/** Android's scroll views take a touch that has moved this far up or down. */
const SCROLL_SLOP_PX = 8;

export interface PlotData {
  columns: Columns;
  range: YRange;
  /** Texts at the top and the bottom end of the range. */
  topLabel: string;
  bottomLabel: string;
}

interface Props extends PlotData {
  width: number;
  height: number;
  /** Called with the touched column, and with null at the end of the touch. */
  onRead?: (column: number | null) => void;
}

/** In browsers, vertical swipes scroll the page and horizontal ones reach the plot. */
const TOUCH_STYLE = { touchAction: "pan-y" } as ViewStyle;

/** A line of heights over a filled area. Touching it marks a column. */
export function ElevationPlot({
  columns,
  range,
  topLabel,
  bottomLabel,
  width,
  height,
  onRead,
}: Props) {
  const colors = useM3Colors();
  const gradient = useId();
  const [touched, setTouched] = useState<number | null>(null);
  const { line, area } = buildElevationPaths(columns, range, width, height);
  const touchedHeightM = touched === null ? null : (columns[touched] ?? null);
  const touchedPx = ((touched ?? 0) / (columns.length - 1)) * width;

  const { startTouch, touchX } = useTouchX();
  const start = useRef({ pageX: 0, pageY: 0 });

  function report(column: number | null) {
    setTouched(column);
    onRead?.(column);
  }
  function readColumn(event: GestureResponderEvent) {
    const share = Math.min(1, Math.max(0, touchX(event) / width));
    report(Math.round((IS_RTL ? 1 - share : share) * (columns.length - 1)));
  }
  function movesSideways({ nativeEvent }: GestureResponderEvent): boolean {
    const dx = Math.abs(nativeEvent.pageX - start.current.pageX);
    return dx > SCROLL_SLOP_PX && dx > Math.abs(nativeEvent.pageY - start.current.pageY);
  }
  const reading = {
    onResponderMove: readColumn,
    onResponderRelease: () => report(null),
    onResponderTerminate: () => report(null),
    // Browsers on Android send "contextmenu" when a finger rests on the plot.
    onResponderTerminationRequest: ({ nativeEvent }: GestureResponderEvent) =>
      !("type" in nativeEvent && nativeEvent.type === "contextmenu"),
  };
  const labelStart = (end: "top" | "bottom", text: string) =>
    labelStartPx(end, text, { columns, range, width, height });
  // In night mode `onSurfaceVariant` is too dark on the box.
  const ink = colors.nightMode ? colors.onSurface : colors.onSurfaceVariant;
  const label = [styles.label, { color: ink }];
  return (
    <SheetGestureArea blockSheetScroll={false}>
      {/*
        Takes over touches that move sideways, so that no scroll view does. A view can only prevent that when it receives
        the touch, by returning true, and the inner view receives it before its direction is known.
      */}
      <View
        onMoveShouldSetResponder={(event) => onRead !== undefined && movesSideways(event)}
        onResponderGrant={() => true}
        {...reading}
      >
        <View
          style={[{ width, height }, TOUCH_STYLE]}
          onStartShouldSetResponder={() => onRead !== undefined}
          onResponderGrant={(event) => {
            start.current = event.nativeEvent;
            startTouch(event);
            readColumn(event);
          }}
          {...reading}
        >
          <View style={styles.drawing}>
            <Svg width={width} height={height}>
              <Defs>
                <LinearGradient id={gradient} x1="0" y1="0" x2="0" y2="1">
                  <Stop
                    offset="0"
                    stopColor={colors.primary}
                    stopOpacity={ELEVATION_FILL_TOP_OPACITY}
                  />
                  <Stop offset="1" stopColor={colors.primary} stopOpacity={0} />
                </LinearGradient>
              </Defs>
              {area !== "" && <Path d={area} fill={`url(#${gradient})`} />}
              {line !== "" && (
                <Path
                  d={line}
                  fill="none"
                  stroke={colors.primary}
                  strokeWidth={ELEVATION_LINE_WIDTH}
                  strokeLinejoin="round"
                  strokeLinecap="round"
                />
              )}
            </Svg>
            <Text
              style={[
                label,
                { start: labelStart("top", topLabel), top: PLOT_INSET_PX - LABEL_HEIGHT_PX / 2 },
              ]}
            >
              {topLabel}
            </Text>
            <Text
              style={[
                label,
                {
                  start: labelStart("bottom", bottomLabel),
                  top: height - PLOT_INSET_PX - LABEL_HEIGHT_PX / 2,
                },
              ]}
            >
              {bottomLabel}
            </Text>
            {touchedHeightM !== null && (
              <>
                <View
                  style={[styles.hairline, { start: touchedPx, backgroundColor: colors.outline }]}
                />
                <View
                  style={[
                    styles.dot,
                    {
                      start: touchedPx - DOT_SIZE / 2,
                      top: columnY(touchedHeightM, range, height) - DOT_SIZE / 2,
                      backgroundColor: colors.primary,
                      borderColor: colors.surface,
                    },
                  ]}
                />
              </>
            )}
          </View>
        </View>
      </View>
    </SheetGestureArea>
  );
}

const styles = StyleSheet.create({
  /** Takes no touches, so that their positions are relative to the plot. */
  drawing: { ...StyleSheet.absoluteFill, pointerEvents: "none" },
  label: {
    position: "absolute",
    fontFamily: Fonts.medium,
    fontSize: 11,
    lineHeight: LABEL_HEIGHT_PX,
  },
  hairline: { position: "absolute", top: 0, bottom: 0, width: StyleSheet.hairlineWidth },
  dot: {
    position: "absolute",
    width: DOT_SIZE,
    height: DOT_SIZE,
    borderRadius: DOT_SIZE / 2,
    borderWidth: 2,
  },
});
