/*
 * Lays out a titled card whose content depends on `body.kind`. A caption stands alone below the
 * title, while the other kinds share a box of the given size: a plot, a spinner with text, an
 * error with a retry button, or nothing for "blank". The card is memoised, so a parent's render
 * reaches it only if a prop has changed.
 */
import { memo, type ReactNode } from "react";
import { Pressable, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { Text } from "@/ui/text/Text";
import { ElevationPlot, type PlotData } from "./ElevationPlot";

/** Content below the title line. */
export type ElevationChartBody =
  | ({ kind: "chart" } & PlotData)
  | { kind: "caption"; text: string }
  | { kind: "building" }
  | { kind: "failed"; onRetry: () => void }
  /** An empty box of the chart's size. */
  | { kind: "blank" };

export const ELEVATION_BOX_RADIUS = 16;

interface Props {
  title: string;
  /** Text after the title. */
  stats: string | null;
  /** Replaces the card's texts for screen readers while it shows a chart. */
  accessibilityLabel: string;
  width: number;
  /**
   * Of the box alone: the title line and a gap of 6 come on top, and a caption takes its own
   * height.
   */
  height: number;
  /**
   * Props are compared by reference, so a body built anew at each render makes the card render
   * again even with equal content.
   */
  body: ElevationChartBody;
  /** See `ElevationPlot`. */
  onRead?: (column: number | null) => void;
  /** At the end of the title line, after its icon. */
  trailing?: string | undefined;
  /**
   * Has no effect without `trailing`.
   */
  trailingIcon?: ReactNode;
}

/** An elevation chart with its title, or a message if there is no chart. */
export const ElevationChart = memo(function ElevationChart({
  title,
  stats,
  accessibilityLabel,
  width,
  height,
  body,
  onRead,
  trailing,
  trailingIcon,
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  const caption = [styles.caption, { color: colors.onSurfaceVariant }];
  // With a chart the whole card is one image to screen readers, read by its label. In the other
  // states it isn't grouped, because grouping would put the retry button out of their reach.
  return (
    <View
      accessible={body.kind === "chart"}
      role={body.kind === "chart" ? "img" : undefined}
      aria-label={body.kind === "chart" ? accessibilityLabel : undefined}
      style={{ width, gap: 6 }}
    >
      <View style={styles.titleLine}>
        <Text numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
          {title}
          {stats !== null && (
            <Text style={[styles.stats, { color: colors.onSurfaceVariant }]}>{` · ${stats}`}</Text>
          )}
        </Text>
        {trailing !== undefined && (
          <>
            {trailingIcon}
            <Text numberOfLines={1} style={[styles.trailing, { color: colors.onSurface }]}>
              {trailing}
            </Text>
          </>
        )}
      </View>
      {body.kind === "caption" ? (
        <Text style={caption}>{body.text}</Text>
      ) : (
        <View
          style={[styles.box, { width, height, backgroundColor: colors.surfaceContainerHighest }]}
        >
          {body.kind === "chart" && (
            <ElevationPlot {...body} width={width} height={height} onRead={onRead} />
          )}
          {body.kind === "building" && (
            <>
              <M3Spinner size={24} strokeWidth={4} />
              <Text style={caption}>{t("trail.elevation.building")}</Text>
            </>
          )}
          {body.kind === "failed" && (
            <>
              <Text style={caption}>{t("trail.elevation.failed")}</Text>
              <Pressable role="button" hitSlop={12} onPress={body.onRetry}>
                <Text style={[styles.retry, { color: colors.primary }]}>
                  {t("trail.elevation.retry")}
                </Text>
              </Pressable>
            </>
          )}
        </View>
      )}
    </View>
  );
});

/**
 * The title's `flex: 1` takes the spare width and pushes the trailing text to the end. The box
 * centres its spinner and messages, and its hidden overflow clips the plot to the rounded corners.
 */
const styles = StyleSheet.create({
  titleLine: { flexDirection: "row", alignItems: "center", gap: 6 },
  title: { flex: 1, fontFamily: Fonts.semiBold, fontSize: 13, lineHeight: 18 },
  stats: { fontFamily: Fonts.medium },
  trailing: { fontFamily: Fonts.semiBold, fontSize: 13, lineHeight: 18 },
  caption: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  retry: { fontFamily: Fonts.semiBold, fontSize: 13, lineHeight: 18 },
  box: {
    borderRadius: ELEVATION_BOX_RADIUS,
    overflow: "hidden",
    alignItems: "center",
    justifyContent: "center",
    gap: 8,
  },
});
