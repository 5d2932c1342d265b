/*
 * Shows the sun, the moon or the wind in place of the title, in two parts that are mounted
 * separately. The first part holds the glyph, the name and the first line; the second holds the
 * remaining lines below. Both build their content with the same hook from the sky context and fade
 * with the same body, so they stay in step without sharing state of their own.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { PIN_REVEAL_HEIGHT } from "@/compass/layout/dialFit";
import { useDialBearing } from "@/compass/pins/useActivePin";
import { CARD_HEIGHT } from "@/compass/reveal/PinCard";
import { useFade } from "@/compass/reveal/useFade";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { useLastShown } from "@/ui/useLastShown";
import { useUnits } from "@/ui/useUnits";
import { MoonGlyph } from "./MoonGlyph";
import { useSky } from "./SkyContext";
import { type CelestialTexts, moonTexts, sunTexts, windInfo } from "./skyTexts";
import { SunGlyph } from "./SunGlyph";

const GLYPH_SIZE = 36;
/**
 * Smaller than the glyph column, in which it is centred, so the text starts at the same place for
 * each body.
 */
const WIND_SIZE = 29;
const GAP = 12;
const EDGE = 16;

interface Card extends CelestialTexts {
  glyph: ReactNode;
}

/** Card of the body that the phone points at; the last one while it fades out. */
function useCard(): Card | null {
  const t = useT();
  const { primary } = useM3Colors();
  const { system } = useUnits();
  const toDialBearing = useDialBearing();
  const { shownBody, sky, wind } = useSky();
  // Keeps the last body once `shownBody` is null, so the card doesn't go blank during the fade.
  const body = useLastShown(shownBody);
  if (body === "wind") {
    // If the wind data itself goes away, the card disappears at once, without a fade.
    if (!wind) return null;
    const glyph = <FaIcon name="wind" size={WIND_SIZE} color={primary} solid />;
    // The wind's bearing is given from true north and has to be converted to the dial's north
    // before it becomes text.
    const info = windInfo(wind, toDialBearing(wind.windFromDeg), system, t);
    const { bearingText, speedText, a11yLabel } = info;
    return { glyph, label: t("compass.wind"), lines: [bearingText, speedText], a11yLabel };
  }
  if (!body || !sky) return null;
  // An altitude of exactly 0 still counts as above the horizon.
  const belowHorizon = sky[body].altitudeDeg < 0;
  if (body === "sun") {
    const glyph = <SunGlyph size={GLYPH_SIZE} belowHorizon={belowHorizon} />;
    return { glyph, ...sunTexts(sky, t) };
  }
  const glyph = <MoonGlyph size={GLYPH_SIZE} moon={sky.moon} belowHorizon={belowHorizon} />;
  return { glyph, ...moonTexts(sky, t) };
}

/** Replaces the title while the phone points at the sun, the moon or the wind, and at no pin. */
export function CelestialReveal() {
  const colors = useM3Colors();
  const { shownBody } = useSky();
  const fade = useFade(shownBody !== null);
  const card = useCard();
  return (
    <Animated.View aria-hidden={shownBody === null} style={[styles.reveal, fade]}>
      {card && <CelestialCard {...card} colors={colors} />}
    </Animated.View>
  );
}

/**
 * Only the first line fits beside the glyph under the name; `CelestialDetails` shows the others.
 * Screen readers get the whole card as one image with a single label.
 */
function CelestialCard({ glyph, label, lines, a11yLabel, colors }: Card & { colors: M3Colors }) {
  return (
    <View accessible role="img" aria-label={a11yLabel} style={styles.card}>
      <View style={styles.glyph}>{glyph}</View>
      <View>
        <Text style={[styles.name, { color: colors.onSurface }]}>{label}</Text>
        <Text style={[styles.line, { color: colors.onSurfaceVariant }]}>{lines[0]}</Text>
      </View>
    </View>
  );
}

/** The further lines of the card, over what stands below the title. */
export function CelestialDetails() {
  // Hidden from screen readers, because the label of the card speaks for it. The lines start at 36
  // + 12 = 48, where the text column of the card begins within its row.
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

/**
 * The top puts the card on the lower edge of the title area, where the first pin card stands too.
 * Neither part takes touches.
 */
const styles = StyleSheet.create({
  reveal: {
    position: "absolute",
    top: PIN_REVEAL_HEIGHT - CARD_HEIGHT,
    start: EDGE,
    pointerEvents: "none",
  },
  card: { height: CARD_HEIGHT, flexDirection: "row", alignItems: "center", gap: GAP },
  name: { fontFamily: Fonts.semiBold, fontSize: 18, lineHeight: 22 },
  line: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 17, letterSpacing: 0.2 },
  glyph: { width: GLYPH_SIZE, alignItems: "center" },
  details: { position: "absolute", top: 0, start: GLYPH_SIZE + GAP, pointerEvents: "none" },
});
