/*
 * Centres a glyph over the area it fills and lets touches through to what lies below.
 */
import { StyleSheet, View } from "react-native";
import { CrosshairIcon, type CrosshairGlyph } from "./CrosshairIcon";

const SIZE = 40;
const RING_SIZE = 20;

/** Over the middle of the map. A pin stands there with its tip. */
export function MapCrosshair({ glyph }: { glyph: CrosshairGlyph }) {
  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, styles.overlay]}>
      <View style={glyph === "location-dot" && styles.onTip}>
        <CrosshairIcon glyph={glyph} size={glyph === "circle" ? RING_SIZE : SIZE} />
      </View>
    </View>
  );
}

/**
 * `onTip` has no height, so its child overflows upwards from the centre line: a 40-pixel pin ends
 * at the middle.
 */
const styles = StyleSheet.create({
  overlay: { alignItems: "center", justifyContent: "center", pointerEvents: "none" },
  onTip: { height: 0, justifyContent: "flex-end" },
});
