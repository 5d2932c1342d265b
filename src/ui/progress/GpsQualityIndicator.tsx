/*
 * Shows a GPS accuracy as up to three lit dots. `gpsQuality` grades the accuracy, and the grade
 * selects the number of lit dots, their colour and the spoken label, so the three agree.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import type { M3Colors } from "@/theme/types";
import { gpsQuality } from "./gpsQuality";

/**
 * A dot is lit if its index is below the count: "fair" lights dots 0 and 1.
 */
const LIT_DOTS = { none: 0, poor: 1, fair: 2, good: 3 } as const;
const SPOKEN = {
  none: "a11y.gps.acquiring",
  poor: "a11y.gps.qualityPoor",
  fair: "a11y.gps.qualityFair",
  good: "a11y.gps.qualityGood",
} as const;

interface Props {
  accuracy: number | null;
  colors: M3Colors;
}

/** Three dots that show the GPS accuracy. */
export function GpsQualityIndicator({ accuracy, colors }: Props) {
  const t = useT();
  const quality = gpsQuality(accuracy);
  // The error colour goes with a single lit dot; with "none" no dot is lit and this colour isn't
  // drawn.
  const lit = quality === "poor" ? colors.error : colors.primary;
  return (
    <View accessible role="img" aria-label={t(SPOKEN[quality])} style={styles.row}>
      {[0, 1, 2].map((dot) => (
        <View
          key={dot}
          style={[
            styles.dot,
            { backgroundColor: dot < LIT_DOTS[quality] ? lit : colors.outlineVariant },
          ]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", gap: 4 },
  dot: { width: 7, height: 7, borderRadius: 3.5 },
});
