/*
 * Lays the recording's status over the map: a pill at the top centre, cards below it and, if
 * switched on, the GPS quality at the side. While the origin of the recording is provisional, a
 * countdown takes the place of the point count and the capture rule stays hidden. The parts read
 * what they need from the app store themselves, and both absolutely positioned containers let
 * touches through to the map.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { TRAIL_ORIGIN_SETTLE_TIMEOUT_MS } from "@/geo/trail/trailConstants";
import { useT } from "@/i18n";
import { useMapPosition } from "@/map/follow/useMapPosition";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { RecordingPill } from "@/trails/recording/RecordingPill";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import { CountdownProgressBar } from "@/ui/progress/CountdownProgressBar";
import { GpsQualityIndicator } from "@/ui/progress/GpsQualityIndicator";
import { StatusBanner } from "@/ui/status/StatusBanner";
import { Text } from "@/ui/text/Text";
import { CaptureDetails } from "./CaptureDetails";

/**
 * Shared by the pill's column and the quality indicator, so their tops line up.
 */
const TOP_PX = 12;
const PILL_HEIGHT = 40;
const EDGE_PX = 16;
/** Width of the quality indicator, with a gap. */
const QUALITY_PX = 71;
/** Share of the window's width that lies between the map's controls. */
const MIDDLE = 0.58;

/** Length and state of the recording, drawn over the map. Takes no touches. */
export function LiveHeader() {
  const { top } = useSafeAreaInsets();
  // Holds the start time only while the origin is provisional. Null therefore means there is
  // nothing to wait for, and the point count is shown.
  const settlingSince = useAppStore((state) =>
    state.recordingOriginProvisional ? state.recordingStartedAt : null,
  );
  const { width } = useWindowDimensions();
  const hasQuality = useShowsQuality();
  // Minimum width of the spacer before the pill. Both spacers grow equally, so a short pill is
  // centred; a long one uses up the space after it first, while this much stays free for the
  // indicator. In a window 400 wide the pill may take 400 - 32 - 71 = 297, or 368 without the
  // indicator.
  const beside = hasQuality ? QUALITY_PX : 0;
  const t = useT();
  const storageFails = useAppStore((state) => state.storageFails);
  // A developer setting, which adds the explanation below the point count.
  const showsRule = useAppStore((state) => state.devShowTrailPointRings);
  return (
    <>
      {hasQuality && <SignalQuality />}
      <View style={[styles.column, { top: top + TOP_PX }]}>
        {/* Centred, or moved aside by the quality indicator if the text is long. */}
        <View style={styles.pillRow}>
          <View style={[styles.side, { minWidth: beside }]} />
          <View accessible>
            <RecordingPill isHeading maxWidth={width - 2 * EDGE_PX - beside} />
          </View>
          <View style={styles.side} />
        </View>
        <View style={[styles.below, { maxWidth: width * MIDDLE }]}>
          {storageFails && <StatusBanner severity="critical" message={t("trail.notKept")} />}
          {settlingSince === null ? <PointCount /> : <Settling since={settlingSince} />}
          {settlingSince === null && showsRule && <CaptureDetails />}
        </View>
      </View>
    </>
  );
}

/**
 * Selects a boolean rather than the location itself, so the result changes when a location appears
 * or disappears, not with each new position.
 */
const useShowsQuality = () =>
  useAppStore((state) => state.showGpsQuality && state.sharedUserLocation !== null);

/** GPS quality, if the user has switched it on. */
function SignalQuality() {
  // A component of its own, so that useMapPosition runs only while the indicator is shown; a hook
  // can't be called conditionally in LiveHeader.
  const colors = useM3Colors();
  const { top } = useSafeAreaInsets();
  const { start } = useSideInsets();
  const { userAccuracyM } = useMapPosition();
  return (
    <View
      style={[
        styles.card,
        styles.quality,
        {
          top: top + TOP_PX,
          start: EDGE_PX + start,
          backgroundColor: colors.surfaceContainerHigh,
        },
      ]}
    >
      <GpsQualityIndicator accuracy={userAccuracyM} colors={colors} />
    </View>
  );
}

function PointCount() {
  const t = useT();
  const colors = useM3Colors();
  // Selects the length here, not in LiveHeader, so that a new point concerns this card and not the
  // whole header.
  const count = useAppStore((state) => state.recordingPoints.length);
  return (
    <View style={[styles.card, styles.count, { backgroundColor: colors.surfaceContainerHigh }]}>
      <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>
        {t("trail.pointCount", { count })}
      </Text>
    </View>
  );
}

/**
 * Shown until the origin is settled. The bar gets the start of the recording, not the time of
 * mounting, so time that has already passed counts.
 */
function Settling({ since }: { since: number }) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <View style={[styles.card, styles.wait, { backgroundColor: colors.surfaceContainerHigh }]}>
      <Text aria-live="polite" style={[styles.text, { color: colors.onSurface }]}>
        {t("trail.stabilizing")}
      </Text>
      <CountdownProgressBar
        startedAt={since}
        durationMs={TRAIL_ORIGIN_SETTLE_TIMEOUT_MS}
        height={5}
        color={colors.primary}
      />
    </View>
  );
}

/**
 * The column sets pointerEvents for everything inside it. The quality card lies outside the column
 * and needs its own.
 */
const styles = StyleSheet.create({
  column: {
    position: "absolute",
    start: EDGE_PX,
    end: EDGE_PX,
    alignItems: "center",
    gap: 8,
    pointerEvents: "none",
  },
  pillRow: { alignSelf: "stretch", flexDirection: "row" },
  side: { flexGrow: 1, flexBasis: 0 },
  below: { alignItems: "center", gap: 8 },
  card: { borderRadius: 16, paddingHorizontal: 12 },
  quality: {
    position: "absolute",
    height: PILL_HEIGHT,
    borderRadius: PILL_HEIGHT / 2,
    justifyContent: "center",
    pointerEvents: "none",
  },
  count: { paddingVertical: 4 },
  wait: { width: 240, maxWidth: "100%", paddingVertical: 10, gap: 8 },
  text: { fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18, textAlign: "center" },
});
