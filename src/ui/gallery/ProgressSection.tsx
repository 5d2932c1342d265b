/*
 * Shows three spinners, a distance readout, GPS indicators for four accuracies, a linear bar and a
 * countdown. Only the countdown depends on state held here: the button stores a new start time,
 * which the bar receives as a prop next to its duration of 8 seconds.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { CountdownProgressBar } from "@/ui/progress/CountdownProgressBar";
import { GpsQualityIndicator } from "@/ui/progress/GpsQualityIndicator";
import { M3LinearProgress } from "@/ui/progress/M3LinearProgress";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { DistanceReadout } from "@/ui/text/DistanceReadout";

export function ProgressSection() {
  const colors = useM3Colors();
  // The function form keeps the start time of the first render, so later renders don't restart the
  // countdown.
  const [startedAt, setStartedAt] = useState(() => Date.now());
  // The accuracies double as React keys and must differ; `null` is the case without a reading and
  // gets the key "null".
  return (
    <View style={styles.list}>
      <View style={styles.row}>
        <M3Spinner />
        <M3Spinner size={24} strokeWidth={4} />
        <M3Spinner size={16} strokeWidth={2} color={colors.error} />
        <DistanceReadout distance={{ value: "1.25", unit: "km" }} />
      </View>
      <View style={styles.row}>
        {[null, 40, 20, 5].map((accuracy) => (
          <GpsQualityIndicator key={accuracy} accuracy={accuracy} colors={colors} />
        ))}
      </View>
      <M3LinearProgress />
      <CountdownProgressBar startedAt={startedAt} durationMs={8000} />
      <Button variant="ghost" title="Count down again" onPress={() => setStartedAt(Date.now())} />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, gap: 16 },
  row: { flexDirection: "row", alignItems: "center", gap: 24 },
});
