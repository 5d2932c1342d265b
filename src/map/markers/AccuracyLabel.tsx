/*
 * Pins a small bordered box with the formatted radius to a point computed from the same ring
 * function as the circle, so that the label moves with the circle's edge.
 */
import { StyleSheet, View } from "react-native";
import type { LatLng } from "@/geo/types";
import { Marker } from "@/platform/map";
import { Fonts } from "@/theme/fonts";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { circleRing } from "./AccuracyCircle";
import { useBackdropColor } from "./useBackdropColor";

interface Props {
  id: string;
  center: LatLng;
  radiusM: number;
  color: string;
}

/** Label with the radius of an accuracy circle, at its northern edge; for developers. */
export function AccuracyLabel({ id, center, radiusM, color }: Props) {
  const backgroundColor = useBackdropColor();
  const units = useUnits();
  // One segment will do, since just the first point of the ring is used.
  const [north] = circleRing(center, radiusM, 1);
  // The bottom anchor puts the label's lower edge on that point, so it stands outside the circle.
  return (
    <Marker id={id} lngLat={north!} anchor="bottom">
      <View aria-hidden style={[styles.label, { backgroundColor, borderColor: color }]}>
        <Text style={[styles.text, { color }]}>{units.accuracy(radiusM)}</Text>
      </View>
    </Marker>
  );
}

const styles = StyleSheet.create({
  label: { borderWidth: 1, borderRadius: 6, paddingHorizontal: 5, paddingVertical: 1 },
  text: { fontFamily: Fonts.medium, fontSize: 11 },
});
