import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { HEADER_HEIGHT } from "@/compass/layout/dialFit";
import { CARD_HEIGHT } from "@/compass/reveal/PinCard";
import { useFade } from "@/compass/reveal/useFade";
import { useLatest } from "@/compass/reveal/useLatest";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { MoonGlyph } from "./MoonGlyph";
import { useSky } from "./SkyContext";
import { bodyTexts } from "./skyTexts";
import { SunGlyph } from "./SunGlyph";

const GLYPH_SIZE = 36;
const GAP = 12;
const EDGE = 16;

/** In place of the title: the sun or the moon, when the phone points at it and at no pin. */
export function CelestialCard() {
  const t = useT();
  const colors = useM3Colors();
  const { shownBody, sky } = useSky();
  const fade = useFade(shownBody !== null);
  const body = useLatest(shownBody);
  if (!body || !sky) return null;
  const { name, lines, spoken } = bodyTexts(body, sky, t);
  return (
    <Animated.View
      accessible
      role="img"
      aria-label={spoken}
      aria-hidden={shownBody === null}
      style={[styles.card, fade]}
    >
      {body === "sun" ? (
        <SunGlyph size={GLYPH_SIZE} belowHorizon={sky.sun.altitudeDeg < 0} />
      ) : (
        <MoonGlyph size={GLYPH_SIZE} moon={sky.moon} belowHorizon={sky.moon.altitudeDeg < 0} />
      )}
      <View>
        <Text style={[styles.name, { color: colors.onSurface }]}>{name}</Text>
        <Text style={[styles.line, { color: colors.onSurfaceVariant }]}>{lines[0]}</Text>
      </View>
    </Animated.View>
  );
}

/** In place of what is read beside the dial: its hours. */
export function CelestialHours() {
  const t = useT();
  const { onSurfaceVariant: color } = useM3Colors();
  const { shownBody, sky } = useSky();
  const fade = useFade(shownBody !== null);
  const body = useLatest(shownBody);
  if (!body || !sky) return null;
  return (
    <Animated.View aria-hidden style={[styles.hours, fade]}>
      {bodyTexts(body, sky, t)
        .lines.slice(1)
        .map((line) => (
          <Text key={line} numberOfLines={1} style={[styles.line, { color }]}>
            {line}
          </Text>
        ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: {
    position: "absolute",
    top: HEADER_HEIGHT - CARD_HEIGHT,
    start: EDGE,
    height: CARD_HEIGHT,
    flexDirection: "row",
    alignItems: "center",
    gap: GAP,
    pointerEvents: "none",
  },
  name: { fontFamily: Fonts.semiBold, fontSize: 18, lineHeight: 22 },
  line: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 17, letterSpacing: 0.2 },
  hours: { position: "absolute", top: 0, start: GLYPH_SIZE + GAP, pointerEvents: "none" },
});
