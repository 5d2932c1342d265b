import { type RefObject, useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useCompassAccuracy } from "@/sensors/useCompassAccuracy";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

const READ_EVERY_MS = 500;
/** The Earth's own field, in µT. */
const EARTH = { from: 25, to: 65 };
const ACCURACIES = ["0 unreliable", "1 low", "2 med", "3 high"];

interface Props {
  strengthUt: RefObject<number | null>;
  /** Before the phone takes off what it holds for its own magnetism. */
  rawUt: RefObject<number | null>;
}

const written = (ut: number | null) => ut?.toFixed(1) ?? "—";

/** The field as it is measured, for developers and therefore in English. */
export function MagStrengthOverlay({ strengthUt, rawUt }: Props) {
  const colors = useM3Colors();
  const { top } = useSafeAreaInsets();
  const accuracy = useCompassAccuracy(true);
  const [{ strength, raw }, setRead] = useState<Record<"strength" | "raw", number | null>>({
    strength: null,
    raw: null,
  });
  useEffect(() => {
    const read = () => setRead({ strength: strengthUt.current, raw: rawUt.current });
    const timer = setInterval(read, READ_EVERY_MS);
    return () => clearInterval(timer);
  }, [strengthUt, rawUt]);
  const quiet = [styles.small, { color: colors.onSurfaceVariant }];
  const isUsual = strength === null || (strength >= EARTH.from && strength <= EARTH.to);
  return (
    <View style={[styles.box, { top, backgroundColor: colors.surfaceContainer }]}>
      <Text style={[styles.strength, { color: isUsual ? colors.onSurface : colors.error }]}>
        µT {written(strength)}
      </Text>
      <Text style={quiet}>raw {written(raw)}</Text>
      <Text style={quiet}>acc {accuracy === null ? "—" : ACCURACIES[accuracy]}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    position: "absolute",
    // Below the round controls.
    end: 16,
    marginTop: 116,
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderRadius: 8,
    alignItems: "flex-end",
    pointerEvents: "none",
  },
  strength: { fontFamily: Fonts.semiBold, fontSize: 13, lineHeight: 16 },
  small: { fontFamily: Fonts.regular, fontSize: 11, lineHeight: 14 },
});
