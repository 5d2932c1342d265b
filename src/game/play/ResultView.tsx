/*
 * Shows the outcome of a guess: verdict, score, sentence and accuracy bar, with a map of the aimed
 * and the true direction. Everything is derived from the `result` record, apart from the timer
 * that holds back the button. Normally the map is below the header and the button lies over its
 * lower edge; in a low window the two stand side by side and the button moves under the bar. The
 * map is told which strips are covered, and the parent measures the header to place the arrow.
 */
import { type LayoutChangeEvent, StyleSheet, View } from "react-native";
import Animated, { FadeIn } from "react-native-reanimated";
import { GameModeBucketLabel } from "@/game/buckets/GameModeBucketLabel";
import { isCountryTarget } from "@/game/countries/catalogue";
import { GuessRevealMap } from "@/game/reveal/GuessRevealMap";
import { useT } from "@/i18n";
import { useElapsed } from "@/lib/useElapsed";
import { scoreColor } from "@/marks/scoreColor";
import { getBucket } from "@/rules/guessScoring";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { BackButton } from "@/ui/buttons/BackButton";
import { Button } from "@/ui/buttons/Button";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { Text } from "@/ui/text/Text";
import { AccuracyZoneBar } from "./AccuracyZoneBar";
import { RESULT_ARROW_ROOM } from "./arrowPlace";
import { degreesOff, resultText } from "./resultText";
import type { GuessResult } from "./useLockIn";

/**
 * Used for the button's position and for the covered strip, so the two stay in step: 52 + 16 = 68
 * at the bottom of the map.
 */
const BUTTON_EDGE = 16;
/**
 * Also reserved under the bar in a low window, so the centred header doesn't jump when the button
 * appears.
 */
const BUTTON_HEIGHT = 52;
/** Parts of the map covered by the arrow and the button. */
const COVERED = { top: RESULT_ARROW_ROOM, bottom: BUTTON_HEIGHT + BUTTON_EDGE };
/**
 * Beside the header the map has no button on it, so its lower edge is free.
 */
const COVERED_BESIDE = { top: RESULT_ARROW_ROOM, bottom: 0 };

/** Delay of the button, which appears where "Lock in" was: a double press must not hit it. */
const BUTTON_AFTER_MS = 1500;
const APPEAR = FadeIn.duration(220);

interface Props {
  result: GuessResult;
  /** The map stands beside the rest. */
  isLow: boolean;
  onHeaderLayout: (event: LayoutChangeEvent) => void;
}

/**
 * The sentence is hidden from screen readers because `GuessRound` already announces it and puts it
 * in the arrow's label.
 */
export function ResultView({ result, isLow, onHeaderLayout }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const goBack = useGoBack();
  const { guess, target, origin } = result;
  // `arcHalfWidthDeg` is set for countries; a pin is judged by its error alone.
  const bucket = getBucket(guess.errorDegrees, guess.arcHalfWidthDeg);
  const isHit = bucket === "hit";
  // Rounded once, so the number and its colour can't disagree: 79.6 is shown as 80 and coloured as
  // 80.
  const score = Math.round(guess.score);
  const hasButton = useElapsed(BUTTON_AFTER_MS);
  // False until the delay is over, which renders nothing. One element serves both layouts, and
  // `isLow` decides where it goes.
  const button = hasButton && (
    <Animated.View entering={APPEAR}>
      <Button title={t("gameMode.backToGuess")} onPress={goBack} />
    </Animated.View>
  );
  return (
    <View style={[styles.fill, isLow && styles.row]}>
      <Animated.View
        entering={APPEAR}
        onLayout={onHeaderLayout}
        style={[styles.header, isLow && styles.side]}
      >
        <View style={styles.back}>
          <BackButton />
        </View>
        <GameModeBucketLabel
          bucket={bucket}
          subline={t("gameMode.scoreLine", { score })}
          sublineColor={scoreColor(score, colors)}
        />
        <Text aria-hidden style={[styles.sentence, { color: colors.onSurfaceVariant }]}>
          {resultText(guess, target.name, t)}
        </Text>
        <AccuracyZoneBar
          errorDegrees={guess.errorDegrees}
          arcHalfWidthDeg={guess.arcHalfWidthDeg}
        />
        {isLow && <View style={styles.room}>{button}</View>}
      </Animated.View>
      <View style={styles.map}>
        <GuessRevealMap
          origin={origin}
          targetLatitude={target.latitude}
          targetLongitude={target.longitude}
          targetName={target.name}
          guessBearing={guess.guessBearing}
          actualBearing={guess.actualBearing}
          distanceMeters={guess.distanceMeters}
          bearingModel={target.model}
          countryCode={target.round?.country.code}
          targetCategory={isCountryTarget(target) ? undefined : target.category}
          targetPhotoUri={target.photoUri}
          isHit={isHit}
          covered={isLow ? COVERED_BESIDE : COVERED}
          guessLabel={isHit ? undefined : t("gameMode.zoneBarOff", { deg: degreesOff(guess) })}
        />
        {!isLow && <View style={styles.button}>{button}</View>}
      </View>
    </View>
  );
}

/**
 * `back` is positioned absolutely so that it takes no width from the centred label, and `start`
 * and `end` mirror the layout in right-to-left languages.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: "row" },
  header: { paddingHorizontal: 16, paddingVertical: 12, gap: 8 },
  side: { width: "45%", justifyContent: "center" },
  back: { position: "absolute", top: 8, start: 8, zIndex: 1 },
  sentence: { fontFamily: Fonts.medium, fontSize: 15, lineHeight: 21, textAlign: "center" },
  map: { flex: 1, minHeight: 240 },
  room: { minHeight: BUTTON_HEIGHT },
  button: { position: "absolute", start: 24, end: 24, bottom: BUTTON_EDGE },
});
