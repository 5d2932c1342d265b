/*
 * Draws a row of coloured zones, as wide as their share of degrees allows, with a needle at the
 * guess and a label for each zone. The layout takes more than one pass: zones, labels and the bar
 * first render and report their sizes, which go into state, and only then can the labels be
 * placed. Until that is done the labels stay transparent.
 */
import { useState } from "react";
import { type LayoutChangeEvent, StyleSheet, View } from "react-native";
import {
  BUCKET_LABEL_KEY,
  BUCKET_OUTLINE_OPACITY,
  BUCKET_OUTLINE_WIDTH,
  bucketFill,
  bucketLabelColor,
  ZONE_CORNER_RADIUS,
} from "@/game/buckets/buckets";
import { useT } from "@/i18n";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import type { AccuracyBucket } from "@/rules/guessScoring";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { Text } from "@/ui/text/Text";
import { placeLabels, zoneOf } from "./zoneBar";

const BAR_HEIGHT = 14;
/**
 * Taller than the bar, so the marker sticks out by 5 above and below it.
 */
const MARKER = { width: 6, height: 24 };

interface Props {
  errorDegrees: number;
  /** Half width of a country; absent for other targets. */
  arcHalfWidthDeg?: number;
}

/** The accuracy zones from a hit to the opposite direction, with the guess marked. */
export function AccuracyZoneBar({ errorDegrees, arcHalfWidthDeg }: Props) {
  // The share is the position of the guess within its own zone, as a fraction of that zone's
  // width, not of the bar's.
  const { zones, current, share } = zoneOf(errorDegrees, arcHalfWidthDeg);
  const [barWidth, setBarWidth] = useState(0);
  // Centres of the zones, measured from the left end of the bar. The updates merge into the latest
  // state, since several zones may report before the next render and would otherwise overwrite
  // each other.
  const [centers, setCenters] = useState<Partial<Record<AccuracyBucket, number>>>({});
  const [widths, setWidths] = useState<Partial<Record<AccuracyBucket, number>>>({});
  // Labels alternate above and below, so that neighbours don't overlap.
  const labels = (isAbove: boolean) => {
    // Odd indices go above and even ones below: of five zones, the second and fourth are above.
    const row = zones.filter((_, i) => isAbove === (i % 2 === 1));
    // Centres and widths are undefined before their first layout, so this must cope with partly
    // measured rows.
    const lefts = placeLabels(
      row.map(({ bucket }) => ({ center: centers[bucket], width: widths[bucket] })),
      barWidth,
    );
    return (
      <View style={styles.labels}>
        {row.map(({ bucket }, i) => (
          <PinnedLabel
            key={bucket}
            bucket={bucket}
            isCurrent={bucket === current}
            left={lefts?.[i]}
            onWidth={(width) => setWidths((known) => ({ ...known, [bucket]: width }))}
          />
        ))}
      </View>
    );
  };
  // Each zone grows with its degrees, while a minimum width keeps narrow ones visible. The current
  // zone is raised so that its marker can overlap the neighbours when the guess is near an edge.
  return (
    <LeftToRight aria-hidden onLayout={(event) => setBarWidth(widthOf(event))}>
      {labels(true)}
      <View style={styles.bar}>
        {zones.map(({ bucket, widthDeg }) => (
          <View
            key={bucket}
            onLayout={({ nativeEvent: { layout } }) =>
              setCenters((known) => ({ ...known, [bucket]: layout.x + layout.width / 2 }))
            }
            style={[styles.zone, { flexGrow: widthDeg }, bucket === current && styles.current]}
          >
            <Zone bucket={bucket} />
            {bucket === current && <Marker share={share} />}
          </View>
        ))}
      </View>
      {labels(false)}
    </LeftToRight>
  );
}

const widthOf = ({ nativeEvent }: LayoutChangeEvent) => nativeEvent.layout.width;

function Zone({ bucket }: { bucket: AccuracyBucket }) {
  // The fill is a view of its own behind the marker. Opacity applies to a view with all its
  // children, so setting it on the zone itself would fade the marker too.
  const { color, opacity, outlined } = bucketFill(bucket, useM3Colors());
  const look = outlined
    ? {
        borderColor: color,
        borderWidth: BUCKET_OUTLINE_WIDTH,
        opacity: BUCKET_OUTLINE_OPACITY,
      }
    : { backgroundColor: color, opacity };
  return <View style={[StyleSheet.absoluteFill, styles.corners, look]} />;
}

/**
 * Placed by its centre: in a zone 80 wide, a share of 0.25 gives a left of 20, and the negative
 * margin of 3 puts the middle of the marker there. The wider view in the backdrop colour leaves a
 * gap on both sides of the needle.
 */
function Marker({ share }: { share: number }) {
  const { onSurface } = useM3Colors();
  return (
    <View style={[styles.marker, { left: `${share * 100}%`, backgroundColor: useBackdropColor() }]}>
      <View style={[styles.needle, { backgroundColor: onSurface }]} />
    </View>
  );
}

interface LabelProps {
  bucket: AccuracyBucket;
  isCurrent: boolean;
  /** Undefined until the layout is measured. */
  left: number | undefined;
  /**
   * Reports the width of the text, which the parent needs from the whole row before it can place
   * any label.
   */
  onWidth: (width: number) => void;
}

/**
 * Must render before its place is known, because its width is part of the calculation. It
 * therefore starts transparent at 0; the check is for undefined, as 0 is also a valid final place.
 */
function PinnedLabel({ bucket, isCurrent, left, onWidth }: LabelProps) {
  const t = useT();
  const { color, opacity } = bucketLabelColor(bucket, useM3Colors(), isCurrent);
  return (
    <Text
      numberOfLines={1}
      onLayout={(event) => onWidth(widthOf(event))}
      style={[styles.label, { color, opacity: left === undefined ? 0 : opacity, left: left ?? 0 }]}
    >
      {t(BUCKET_LABEL_KEY[bucket])}
    </Text>
  );
}

const styles = StyleSheet.create({
  labels: { height: 13 },
  label: { position: "absolute", fontFamily: Fonts.medium, fontSize: 10, lineHeight: 13 },
  bar: { height: MARKER.height, flexDirection: "row", alignItems: "center", gap: 2.5 },
  zone: { height: BAR_HEIGHT, minWidth: 14 },
  current: { zIndex: 1 },
  corners: { borderRadius: ZONE_CORNER_RADIUS },
  marker: {
    ...MARKER,
    position: "absolute",
    top: (BAR_HEIGHT - MARKER.height) / 2,
    marginLeft: -MARKER.width / 2,
    borderRadius: MARKER.width / 2,
    alignItems: "center",
    justifyContent: "center",
  },
  needle: { width: 3, height: 21, borderRadius: 1.5 },
});
