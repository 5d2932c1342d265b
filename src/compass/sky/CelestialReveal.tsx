import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { PIN_REVEAL_HEIGHT } from "@/compass/layout/dialFit";
import { CARD_HEIGHT } from "@/compass/reveal/PinCard";
import { useDialBearing } from "@/compass/pins/useActivePin";
import { useFade, useLatest } from "@/compass/reveal/useFade";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { MoonGlyph } from "./MoonGlyph";
import { useSky } from "./SkyContext";
import { bodyTexts, windTexts } from "./skyTexts";
import { SunGlyph } from "./SunGlyph";

const GLYPH_SIZE = 36;
const WIND_SIZE = 29;
const GAP = 12;
const EDGE = 16;

/** What the phone points at, or did until its card began to fade. */
function useCard() {
  const t = useT();
  const { primary } = useM3Colors();
  const { system } = useUnits();
  const toDialBearing = useDialBearing();
  const { shownBody, sky, wind } = useSky();
  const body = useLatest(shownBody);
  if (body === "wind") {
    if (!wind) return null;
    const glyph = <FaIcon name="wind" size={WIND_SIZE} color={primary} solid />;
    return { glyph, ...windTexts(wind, toDialBearing(wind.fromDeg), system, t) };
  }
  if (!body || !sky) return null;
  const isDown = sky[body].altitudeDeg < 0;
  const glyph =
    body === "sun" ? (
      <SunGlyph size={GLYPH_SIZE} belowHorizon={isDown} />
    ) : (
      <MoonGlyph size={GLYPH_SIZE} moon={sky.moon} belowHorizon={isDown} />
    );
  return { glyph, ...bodyTexts(body, sky, t) };
}

/** In place of the title: the sun, the moon or the wind, when the phone points there and at no pin. */
export function CelestialCard() {
  const colors = useM3Colors();
  const { shownBody } = useSky();
  const fade = useFade(shownBody !== null);
  const card = useCard();
  if (!card) return null;
  return (
    <Animated.View
      accessible
      role="img"
      aria-label={card.spoken}
      aria-hidden={shownBody === null}
      style={[styles.card, fade]}
    >
      <View style={styles.glyph}>{card.glyph}</View>
      <View>
        <Text style={[styles.name, { color: colors.onSurface }]}>{card.name}</Text>
        <Text style={[styles.line, { color: colors.onSurfaceVariant }]}>{card.lines[0]}</Text>
      </View>
    </Animated.View>
  );
}

/** In place of what is read beside the dial: its hours, or how strong the wind is. */
export function CelestialDetails() {
  const { onSurfaceVariant: color } = useM3Colors();
  const { shownBody } = useSky();
  const fade = useFade(shownBody !== null);
  const card = useCard();
  if (!card) return null;
  return (
    <Animated.View aria-hidden style={[styles.details, fade]}>
      {card.lines.slice(1).map((line) => (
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
    top: PIN_REVEAL_HEIGHT - CARD_HEIGHT,
    start: EDGE,
    height: CARD_HEIGHT,
    flexDirection: "row",
    alignItems: "center",
    gap: GAP,
    pointerEvents: "none",
  },
  name: { fontFamily: Fonts.semiBold, fontSize: 18, lineHeight: 22 },
  line: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 17, letterSpacing: 0.2 },
  glyph: { width: GLYPH_SIZE, alignItems: "center" },
  details: { position: "absolute", top: 0, start: GLYPH_SIZE + GAP, pointerEvents: "none" },
});
