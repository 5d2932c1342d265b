import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { TRAIL_ORIGIN_SETTLE_TIMEOUT_MS } from "@/geo/trailConstants";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { RecordingPill } from "@/trails/recording/RecordingPill";
import { CountdownProgressBar } from "@/ui/progress/CountdownProgressBar";
import { Text } from "@/ui/text/Text";

/** How far the walk has come, over the map; touches go through it. */
export function LiveHeader() {
  const { top } = useSafeAreaInsets();
  const settlingSince = useAppStore((state) =>
    state.recordingOriginProvisional ? state.recordingStartedAt : null,
  );
  return (
    <View style={[styles.column, { top: top + 12 }]}>
      <RecordingPill />
      {settlingSince === null ? <PointCount /> : <Settling since={settlingSince} />}
    </View>
  );
}

function PointCount() {
  const t = useT();
  const colors = useM3Colors();
  const count = useAppStore((state) => state.recordingPoints.length);
  return (
    <View style={[styles.card, styles.count, { backgroundColor: colors.surfaceContainerHigh }]}>
      <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>
        {t("trail.pointCount", { count })}
      </Text>
    </View>
  );
}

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

const styles = StyleSheet.create({
  column: {
    position: "absolute",
    alignSelf: "center",
    alignItems: "center",
    gap: 8,
    // Between the map's controls.
    maxWidth: "64%",
    pointerEvents: "none",
  },
  card: { borderRadius: 16, paddingHorizontal: 12 },
  count: { paddingVertical: 4 },
  wait: { width: 240, paddingVertical: 10, gap: 8 },
  text: { fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18, textAlign: "center" },
});
