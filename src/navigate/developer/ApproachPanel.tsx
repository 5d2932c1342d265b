/*
 * Shows sliders that write a simulated distance, GPS accuracy and radar rate to the app store,
 * along with the phase, arc and errors that the guidance makes of them. Data goes in a circle: a
 * slider changes the store, the new value renders the panel, the effect calls `updateArrow`, and
 * the guidance publishes a new state, which the panel reads through its selectors. The panel keeps
 * no state of its own.
 */
import { useEffect } from "react";
import { StyleSheet, View } from "react-native";
import { useStore } from "zustand";
import { useArrival } from "@/navigate/arrival/ArrivalProvider";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Slider } from "@/ui/choice/M3Slider";
import { Text } from "@/ui/text/Text";

const MAX_DISTANCE_M = 26;
/**
 * A slider's position is an index into this list, so the values must ascend for a move to the
 * right to mean a larger error.
 */
const ACCURACY_STEPS_FT = [2, 5, 10, 15, 20, 25, 30, 40, 50];
/**
 * Percentages; the arrow updater divides the chosen one by 100 before it computes a pulse.
 */
const RATE_STEPS_PCT = [0, 10, 20, 30, 40, 50, 60, 70, 80, 90, 100];

/** Simulates an approach: the sliders replace the measured distance and accuracy. */
export function ApproachPanel({ guidance }: { guidance: Guidance }) {
  const colors = useM3Colors();
  const distanceM = useAppStore((state) => state.devApproachSimDistM);
  const accuracyFt = useAppStore((state) => state.devApproachSimAccFt);
  const startRatePct = useAppStore((state) => state.devRadarStartRatePct);
  const arcDeg = useStore(guidance.state, (state) => state.arcHalfAngleDeg);
  const isDotMode = useStore(guidance.state, (state) => state.isDotMode);
  // `approach` is null while nothing is simulated. The zeros let the text below be built without
  // further checks.
  const { sigmaFt, halfAngleDeg } =
    useStore(guidance.state, (state) => state.approach) ?? NO_APPROACH;
  const { isActive, isConfident } = useArrival();
  // Applies the sliders without waiting for the next position.
  useEffect(() => guidance.updateArrow(), [guidance, distanceM, accuracyFt, startRatePct]);

  // The first match wins, so a confident arrival hides the other phases, and "arriving" hides the
  // dot. Whether the dot is shown can still be told from "pinging" in the radar line.
  const phase = isConfident ? "arrived" : isActive ? "arriving" : isDotMode ? "dot" : "arrow";
  const small = [styles.small, { color: colors.onSurfaceVariant }];
  return (
    <View style={[styles.card, { backgroundColor: colors.surfaceContainerHigh }]}>
      <Text style={[styles.phase, { color: colors.onSurfaceVariant }]}>
        {distanceM} m · {phase} · {arcDeg > 0 ? `arc ±${arcDeg}°` : "no arc"}
      </Text>
      <M3Slider
        value={distanceM}
        onChange={(next) => useAppStore.getState().setDevApproachSimDistM(next)}
        min={0}
        max={MAX_DISTANCE_M}
        accessibilityLabel="Simulated distance to target"
        accessibilityValueText={`${distanceM} m`}
      />
      <Text style={small}>
        GPS ±{accuracyFt} ft · phase σ ±{sigmaFt} ft · true ±{halfAngleDeg}°
      </Text>
      <StepSlider
        steps={ACCURACY_STEPS_FT}
        value={accuracyFt}
        onChange={(next) => useAppStore.getState().setDevApproachSimAccFt(next)}
        label="Simulated GPS accuracy"
        unit="ft"
      />
      <Text style={small}>
        radar from {startRatePct}% · {isDotMode ? "pinging" : "silent"}
      </Text>
      <StepSlider
        steps={RATE_STEPS_PCT}
        value={startRatePct}
        onChange={(next) => useAppStore.getState().setDevRadarStartRatePct(next)}
        label="Radar ping starting rate"
        unit="%"
      />
    </View>
  );
}

const NO_APPROACH = { sigmaFt: 0, halfAngleDeg: 0 };

interface StepSliderProps {
  steps: readonly number[];
  value: number;
  onChange: (value: number) => void;
  label: string;
  unit: string;
}

/** A slider over a list of values. It stands at the first one if `value` isn't in the list. */
function StepSlider({ steps, value, onChange, label, unit }: StepSliderProps) {
  // The slider moves over indices, not values: with the accuracy steps it runs from 0 to 8, and 15
  // ft stands at position 3. `onChange` translates the position back, so callers only ever see
  // values from the list.
  return (
    <M3Slider
      value={Math.max(0, steps.indexOf(value))}
      onChange={(position) => onChange(steps[position] ?? steps[0]!)}
      min={0}
      max={steps.length - 1}
      accessibilityLabel={label}
      accessibilityValueText={`${value} ${unit}`}
    />
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 24, paddingHorizontal: 16, paddingVertical: 12, borderRadius: 20 },
  phase: { fontFamily: Fonts.semiBold, fontSize: 12, lineHeight: 16 },
  small: { fontFamily: Fonts.regular, fontSize: 11, lineHeight: 15, opacity: 0.8 },
});
