import { useId, useState } from "react";
import { type GestureResponderEvent, StyleSheet, View, type ViewStyle } from "react-native";
import Svg, { Defs, LinearGradient, Path, Stop } from "react-native-svg";
import { IS_RTL } from "@/i18n/direction";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { Columns, YRange } from "@/trails/elevation/chartRange";
import { SheetGestureArea } from "@/ui/sheet/SheetGestureArea";
import { Text } from "@/ui/text/Text";
import { buildElevationPaths, columnY, PLOT_INSET_PX } from "./elevationPaths";
import { LABEL_HEIGHT_PX, labelPlace } from "./labelPlace";

const LINE_WIDTH = 2;
const FILL_TOP_OPACITY = 0.24;
const DOT = 10;

export interface PlotData {
  columns: Columns;
  range: YRange;
  /** Of the range's ends. */
  topLabel: string;
  bottomLabel: string;
}

interface Props extends PlotData {
  width: number;
  height: number;
  /** Told the column under the finger, and null when it leaves. */
  onRead?: (column: number | null) => void;
}

/** A browser leaves a finger that moves sideways to the plot, and scrolls with one that moves up. */
const READING = { touchAction: "pan-y" } as ViewStyle;

/** A line of heights over a fading ground; a finger on it reads one of them. */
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
  const [read, setRead] = useState<number | null>(null);
  const size = { width, height, mirrored: IS_RTL };
  const { line, area } = buildElevationPaths(columns, range, size);
  const heightM = read === null ? null : (columns[read] ?? null);
  const readPx = ((read ?? 0) / (columns.length - 1)) * width;

  function report(column: number | null) {
    if (column === read) return;
    setRead(column);
    onRead?.(column);
  }
  function touch({ nativeEvent }: GestureResponderEvent) {
    const share = Math.min(1, Math.max(0, nativeEvent.locationX / width));
    report(Math.round((IS_RTL ? 1 - share : share) * (columns.length - 1)));
  }
  const place = (end: "top" | "bottom", text: string) =>
    labelPlace(end, text, { columns, range, width, height });
  // The quiet colour of the night is lost on the box.
  const ink = colors.nightMode ? colors.onSurface : colors.onSurfaceVariant;
  const label = [styles.label, { color: ink }];
  return (
    <SheetGestureArea blockSheetScroll={false}>
      <View
        style={[{ width, height }, READING]}
        onStartShouldSetResponder={() => onRead !== undefined}
        onResponderGrant={touch}
        onResponderMove={touch}
        onResponderRelease={() => report(null)}
        onResponderTerminate={() => report(null)}
      >
        <View style={styles.drawing}>
          <Svg width={width} height={height}>
            <Defs>
              <LinearGradient id={gradient} x1="0" y1="0" x2="0" y2="1">
                <Stop offset="0" stopColor={colors.primary} stopOpacity={FILL_TOP_OPACITY} />
                <Stop offset="1" stopColor={colors.primary} stopOpacity={0} />
              </LinearGradient>
            </Defs>
            {area !== "" && <Path d={area} fill={`url(#${gradient})`} />}
            {line !== "" && (
              <Path
                d={line}
                fill="none"
                stroke={colors.primary}
                strokeWidth={LINE_WIDTH}
                strokeLinejoin="round"
                strokeLinecap="round"
              />
            )}
          </Svg>
          <Text
            style={[
              label,
              { start: place("top", topLabel), top: PLOT_INSET_PX - LABEL_HEIGHT_PX / 2 },
            ]}
          >
            {topLabel}
          </Text>
          <Text
            style={[
              label,
              {
                start: place("bottom", bottomLabel),
                top: height - PLOT_INSET_PX - LABEL_HEIGHT_PX / 2,
              },
            ]}
          >
            {bottomLabel}
          </Text>
          {read !== null && heightM !== null && (
            <>
              <View style={[styles.hair, { start: readPx, backgroundColor: colors.outline }]} />
              <View
                style={[
                  styles.dot,
                  {
                    start: readPx - DOT / 2,
                    top: columnY(heightM, range, height) - DOT / 2,
                    backgroundColor: colors.primary,
                    borderColor: colors.surface,
                  },
                ]}
              />
            </>
          )}
        </View>
      </View>
    </SheetGestureArea>
  );
}

const styles = StyleSheet.create({
  /** Touches land on the plot itself, from whose edge they are measured. */
  drawing: { ...StyleSheet.absoluteFill, pointerEvents: "none" },
  label: {
    position: "absolute",
    fontFamily: Fonts.medium,
    fontSize: 11,
    lineHeight: LABEL_HEIGHT_PX,
  },
  hair: { position: "absolute", top: 0, bottom: 0, width: StyleSheet.hairlineWidth },
  dot: { position: "absolute", width: DOT, height: DOT, borderRadius: DOT / 2, borderWidth: 2 },
});
