import { StyleSheet, View } from "react-native";
import { CrosshairIcon, type CrosshairGlyph } from "./CrosshairIcon";

const SIZE = 40;
const CIRCLE_SIZE = 20;

/** Crosshair over the centre of the map; a pin points there with its tip. */
export function MapCrosshair({ glyph = "crosshairs" }: { glyph?: CrosshairGlyph }) {
  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, styles.overlay]}>
      <View style={glyph === "location-dot" && styles.onTip}>
        <CrosshairIcon glyph={glyph} size={glyph === "circle" ? CIRCLE_SIZE : SIZE} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { alignItems: "center", justifyContent: "center", pointerEvents: "none" },
  onTip: { height: 0, justifyContent: "flex-end" },
});
