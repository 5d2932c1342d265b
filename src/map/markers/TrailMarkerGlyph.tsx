/*
 * Draws one solid icon at the size shared by trail markers, in the caller's colour and with a soft
 * dark shadow just below it.
 */
import { StyleSheet } from "react-native";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { TRAIL_MARKER_SIZE, TRAIL_START_GLYPH } from "./trailLook";

interface Props {
  glyph?: GlyphName;
  color: string;
  opacity?: number;
}

/** Icon for the ends of a trail and for places without a category. */
export function TrailMarkerGlyph({ glyph = TRAIL_START_GLYPH, color, opacity = 1 }: Props) {
  // Opacity goes into the style, not the colour, so that the shadow fades with the glyph.
  return (
    <FaIcon
      name={glyph}
      size={TRAIL_MARKER_SIZE}
      color={color}
      solid
      style={[styles.shadow, { opacity }]}
    />
  );
}

const styles = StyleSheet.create({
  shadow: {
    textShadowColor: "rgba(0,0,0,0.45)",
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
});
