import { StyleSheet } from "react-native";
import { formatElevationParts } from "@/geo/format";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";

const ACCURACY_AMBER = "#e0992f";
/** A larger error is shown in amber. */
const MAX_GOOD_ERROR_M = 20;

/** Accuracy of the user's place, rounded like a height: to 1 m or 5 ft. */
export function NearbyAccuracy({ errorM }: { errorM: number }) {
  const colors = useM3Colors();
  const { value, unit } = formatElevationParts(errorM, useUnits().system);
  const isPoor = errorM > MAX_GOOD_ERROR_M && !colors.nightMode;
  const color = isPoor ? ACCURACY_AMBER : colors.onSurfaceVariant;
  return <Text style={[styles.text, { color }]}>{`±${value} ${unit}`}</Text>;
}

const styles = StyleSheet.create({
  text: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
});
