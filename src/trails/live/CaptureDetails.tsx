/*
 * Shows two lines about the next trail point, computed by captureRule from the last recorded
 * point, the current location with its accuracy, and the chosen interval. It computes nothing
 * itself and redraws as these values change.
 */
import { StyleSheet, View } from "react-native";
import { useTrailMapUserLocation } from "@/location/useUserLocation";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { captureRule } from "./captureRule";

/** Explains to developers when the next point is due. */
export function CaptureDetails() {
  const colors = useM3Colors();
  const units = useUnits();
  // Undefined while the recording has no points.
  const last = useAppStore((state) => state.recordingPoints.at(-1));
  const intervalM = useAppStore((state) => state.trailIntervalM);
  const { userLocation, userAccuracyM } = useTrailMapUserLocation();
  // The rule needs both a last point and a location, so nothing is drawn until both exist. The
  // return comes after all hooks, whose order must not change between renders.
  if (!last || !userLocation) return null;
  const [progress, reason] = captureRule(last, userLocation, userAccuracyM, intervalM, units);
  const color = colors.onSurfaceVariant;
  return (
    <View style={[styles.card, { backgroundColor: colors.surfaceContainerHigh }]}>
      <Text style={[styles.progress, { color }]}>{progress}</Text>
      <Text style={[styles.reason, { color }]}>{reason}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 16, paddingHorizontal: 12, paddingVertical: 6 },
  progress: { fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18, textAlign: "center" },
  reason: { fontFamily: Fonts.regular, fontSize: 11, lineHeight: 15, textAlign: "center" },
});
