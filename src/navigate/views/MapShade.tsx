import { StyleSheet, View } from "react-native";
import { IS_RTL } from "@/i18n/direction";
import { useMapBackground } from "@/map/style/mapStyle";
import { parseHex, toHex } from "@/theme/colorMath";

interface Props {
  top: number;
  bottom: number;
  /** Width at the start edge, for layouts with the texts beside the map's centre. */
  start: number;
}

/** Gradients between the map and the texts over it, which keep the texts readable. */
export function MapShade({ top, bottom, start }: Props) {
  const ground = toHex(parseHex(useMapBackground())!);
  const shade = (direction: string, denseShare = 0.55) => ({
    backgroundImage: `linear-gradient(to ${direction}, ${ground}e0, ${ground}b8 ${100 * denseShare}%, ${ground}00)`,
  });
  const inwards = IS_RTL ? "left" : "right";
  return (
    <>
      <View aria-hidden style={[styles.wide, { top: 0, height: top }, shade("bottom")]} />
      <View aria-hidden style={[styles.wide, { bottom: 0, height: bottom }, shade("top", 0.85)]} />
      <View aria-hidden style={[styles.high, { width: start }, shade(inwards)]} />
    </>
  );
}

const styles = StyleSheet.create({
  wide: { position: "absolute", start: 0, end: 0, pointerEvents: "none" },
  high: { position: "absolute", start: 0, top: 0, bottom: 0, pointerEvents: "none" },
});
