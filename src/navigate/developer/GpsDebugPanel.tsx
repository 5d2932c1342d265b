/*
 * Shows the inner values of the guidance as coloured text in two columns. A timer takes a snapshot
 * with `look`, `debugColumns` turns it into lines, and this component only renders them. Between
 * two ticks the panel may lag behind the sensors.
 */
import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useVisitUnits } from "@/navigate/useVisitUnits";
import { Fonts } from "@/theme/fonts";
import { Text } from "@/ui/text/Text";
import { debugColumns } from "./debugLines";

/** Faster updates would be unreadable. */
const READ_EVERY_MS = 250;

/** Values behind the guidance. They are polled, so that sensor samples cause no renders. */
export function GpsDebugPanel({ guidance }: { guidance: Guidance }) {
  const units = useVisitUnits(guidance);
  // The first snapshot is taken during the first render, so the panel needn't wait for the timer.
  const [{ state, nowMs }, setSeen] = useState(() => look(guidance));
  useEffect(() => {
    const timer = setInterval(() => setSeen(look(guidance)), READ_EVERY_MS);
    return () => clearInterval(timer);
  }, [guidance]);
  // Stands below the hooks, which have to run in each render.
  if (!state) return null;
  // Lines are keyed by their text and blocks by their title, so neither may occur twice among its
  // siblings.
  return (
    <View style={styles.card}>
      {debugColumns(state, units, nowMs).map((blocks) => (
        <View key={blocks[0]!.title} style={styles.column}>
          {blocks.map(({ title, lines }, index) => (
            <View key={title} style={index > 0 && styles.further}>
              <Text style={styles.title}>{title}</Text>
              {lines.map(({ text, color }) => (
                <Text key={text} style={[styles.line, { color }]}>
                  {text}
                </Text>
              ))}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * State and time are read together, so that the age of the last fix fits the moment of the
 * snapshot.
 */
const look = (guidance: Guidance) => ({ state: guidance.inspect(), nowMs: Date.now() });

const styles = StyleSheet.create({
  card: {
    flexDirection: "row",
    gap: 16,
    marginHorizontal: 16,
    padding: 12,
    borderRadius: 12,
    backgroundColor: "rgba(0,0,0,0.85)",
    pointerEvents: "none",
  },
  column: { flex: 1 },
  further: { marginTop: 6 },
  title: { fontFamily: Fonts.semiBold, fontSize: 10, lineHeight: 14, color: "#888" },
  line: { fontFamily: Fonts.regular, fontSize: 11, lineHeight: 15 },
});
