/*
 * Shows a small developer box with the magnetic field strength, the raw strength and the sensor's
 * accuracy. The strengths arrive in refs, which cause no render when they change, so a timer
 * copies them into state at a fixed pace. Only the feed and its box render at that pace, not the
 * screen that owns the refs.
 */
import { type RefObject, useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useCompassAccuracy } from "@/sensors/useCompassAccuracy";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { Text } from "@/ui/text/Text";

const READ_EVERY_MS = 150;
/** The Earth's own field, in µT. */
const EARTH = { from: 25, to: 65 };
/**
 * Indexed by the accuracy number, so the order must stay as it is.
 */
const ACCURACIES = ["0 unreliable", "1 low", "2 med", "3 high"];

interface FeedProps {
  strengthRef: RefObject<number | null>;
  /** Uncalibrated field strength, including that of the phone's own parts. */
  rawStrengthRef: RefObject<number | null>;
}

/** Reads the overlay's values, so that they don't render the screen. */
export function MagStrengthFeed({ strengthRef, rawStrengthRef }: FeedProps) {
  const colors = useM3Colors();
  const accuracy = useCompassAccuracy(true);
  // Both strengths are held in one object, so a tick updates them together in a single render.
  const [read, setRead] = useState<Pick<Props, "strength" | "rawStrength">>({
    strength: null,
    rawStrength: null,
  });
  useEffect(() => {
    const timer = setInterval(
      () => setRead({ strength: strengthRef.current, rawStrength: rawStrengthRef.current }),
      READ_EVERY_MS,
    );
    // Stops the timer on unmount, and also before a new one starts if other refs are passed.
    return () => clearInterval(timer);
  }, [strengthRef, rawStrengthRef]);
  return <MagStrengthOverlay {...read} accuracy={accuracy} colors={colors} />;
}

interface Props {
  /** µT. */
  strength: number | null;
  rawStrength: number | null;
  /** 0 to 3. */
  accuracy: number | null;
  colors: M3Colors;
}

/**
 * A value of 48.26 reads "48.3" and a missing one a dash. Zero still reads "0.0", since ??
 * replaces only null and undefined.
 */
const written = (strength: number | null) => strength?.toFixed(1) ?? "—";

/** The measured magnetic field, for developers and therefore in English. */
function MagStrengthOverlay({ strength, rawStrength, accuracy, colors }: Props) {
  const { top } = useSafeAreaInsets();
  const quiet = [styles.small, { color: colors.onSurfaceVariant }];
  // Both limits count as usual: 25 and 65 keep the normal colour, while 70 turns the number to the
  // error colour. A missing reading is not an error either.
  const isUsual = strength === null || (strength >= EARTH.from && strength <= EARTH.to);
  return (
    <View style={[styles.box, { top, backgroundColor: colors.surfaceContainer }]}>
      <Text style={[styles.strength, { color: isUsual ? colors.onSurface : colors.error }]}>
        µT {written(strength)}
      </Text>
      <Text style={quiet}>raw {written(rawStrength)}</Text>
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
