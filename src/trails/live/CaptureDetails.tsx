import { StyleSheet, View } from "react-native";
import { circleRing } from "@/geo/geodesy";
import { useTrailMapUserLocation } from "@/location/useUserLocation";
import { FIRST_LABEL_LAYER_ID } from "@/map/style/ids";
import { GeoJSONSource, Layer } from "@/platform/map";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { captureRule } from "./captureRule";

const RING = "#F5A623";
const RING_SEGMENTS = 24;

/** For developers: why the next point is not there yet. */
export function CaptureLines() {
  const colors = useM3Colors();
  const units = useUnits();
  const last = useAppStore((state) => state.recordingPoints.at(-1));
  const intervalM = useAppStore((state) => state.trailIntervalM);
  const { userLocation, userAccuracyM } = useTrailMapUserLocation();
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

/** For developers: how sure each point of the recording is. */
export function PointAccuracies() {
  const points = useAppStore((state) => state.recordingPoints);
  const data: GeoJSON.FeatureCollection = {
    type: "FeatureCollection",
    features: points.flatMap(({ latitude, longitude, accuracy }) =>
      accuracy
        ? {
            type: "Feature",
            properties: {},
            geometry: {
              type: "Polygon",
              coordinates: [circleRing(latitude, longitude, accuracy, RING_SEGMENTS)],
            },
          }
        : [],
    ),
  };
  return (
    <GeoJSONSource id="pm-point-accuracy" data={data}>
      <Layer
        id="pm-point-accuracy-fill"
        type="fill"
        beforeId={FIRST_LABEL_LAYER_ID}
        paint={{ "fill-color": RING, "fill-opacity": 0.05 }}
      />
      <Layer
        id="pm-point-accuracy-edge"
        type="line"
        beforeId={FIRST_LABEL_LAYER_ID}
        paint={{ "line-color": RING, "line-width": 1, "line-opacity": 0.5 }}
      />
    </GeoJSONSource>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 16, paddingHorizontal: 12, paddingVertical: 6 },
  progress: { fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18, textAlign: "center" },
  reason: { fontFamily: Fonts.regular, fontSize: 11, lineHeight: 15, textAlign: "center" },
});
