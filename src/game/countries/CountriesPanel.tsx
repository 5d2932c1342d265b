/*
 * Lays out the country game as one scrolling page and connects the store, the clock and the round
 * logic to the cards. Guesses from the store are narrowed to countries for the statistics and to
 * today's for the list; today's also go into `useCountryRounds`, which supplies either a current
 * round or the candidates for a new one. A round shows `ActiveRoundCard`, otherwise `NewRound`
 * takes its place. Playing leaves for another screen with the country's target id.
 */
import { useRouter } from "expo-router";
import { type ComponentProps, useMemo, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { GuessStatsCard } from "@/game/stats/GuessStatsCard";
import { ScoringExplainerCard } from "@/game/stats/ScoringExplainerCard";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import { useWhyNoPosition } from "@/location/useWhyNoPosition";
import type { GuessDifficulty } from "@/rules/types";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { useColumn } from "@/ui/layout/useColumn";
import { useTabBarClearance } from "@/ui/layout/useTabBarClearance";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { StatusBanner } from "@/ui/status/StatusBanner";
import { Text } from "@/ui/text/Text";
import { useMinuteClock } from "@/ui/useClock";
import { ActiveRoundCard } from "./ActiveRoundCard";
import { countryTargetId, isCountryId } from "./catalogue";
import { NewRound } from "./NewRound";
import { todaysCountryGuesses } from "./rounds";
import { TodaysGuesses } from "./TodaysGuesses";
import { useCountryRounds } from "./useCountryRounds";

interface Props {
  /**
   * Null while there is no position: a banner then gives the reason, and drawing is blocked in
   * both cards.
   */
  userLocation: LatLng | null;
  onScroll: ComponentProps<typeof Animated.ScrollView>["onScroll"];
}

/** The "Countries" section of the game. */
export function CountriesPanel({ userLocation, onScroll }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const router = useRouter();
  const clearance = useTabBarClearance();
  const column = useColumn();
  const hasSeenHelp = useAppStore((state) => state.hasSeenScoringHelp);
  const setHasSeenHelp = useAppStore((state) => state.setHasSeenScoringHelp);
  const guesses = useAppStore((state) => state.guesses);
  // The time is state, so the page renders again as it advances, and today's list can change at
  // midnight without a new guess.
  const now = useMinuteClock(true);
  // The store also holds guesses at other targets, which would distort the statistics for
  // countries.
  const ofCountries = useMemo(() => guesses.filter(({ pinId }) => isCountryId(pinId)), [guesses]);
  const today = useMemo(() => todaysCountryGuesses(guesses, now), [guesses, now]);
  // Needs today's guesses, so it has to come after `today`.
  const rounds = useCountryRounds(userLocation, today, now);
  const { round } = rounds;
  // Kept here and not in `NewRound`, which is unmounted while a round is active: the choice is
  // still there when the next round is due. Null means that no card is selected.
  const [difficulty, setDifficulty] = useState<GuessDifficulty | null>(null);
  const whyNoPosition = useWhyNoPosition("guess.needsFix");

  return (
    <Animated.ScrollView
      showsVerticalScrollIndicator={false}
      onScroll={onScroll}
      scrollEventThrottle={16}
      contentContainerStyle={[column, styles.content, { paddingBottom: clearance + 24 }]}
    >
      {!hasSeenHelp && <ScoringExplainerCard onDismiss={() => setHasSeenHelp(true)} />}
      <GuessStatsCard guesses={ofCountries} />
      {!userLocation && (
        <View style={styles.banner}>
          <StatusBanner severity="warning" icon="satellite-dish" message={whyNoPosition} />
        </View>
      )}
      {round ? (
        <ActiveRoundCard
          round={round}
          widthDeg={rounds.widthDeg}
          isOutOfPlay={rounds.isOutOfPlay}
          canDraw={userLocation !== null}
          redrawsLeft={rounds.redrawsLeft}
          onPlay={() =>
            router.push({
              pathname: "/guess-play",
              params: { pinId: countryTargetId(round.code) },
            })
          }
          onRedraw={rounds.isOutOfPlay ? rounds.replaceOutOfPlay : rounds.redraw}
        />
      ) : (
        <NewRound
          candidates={rounds.candidates}
          model={rounds.model}
          guesses={ofCountries}
          hasPosition={userLocation !== null}
          selected={difficulty}
          onSelect={setDifficulty}
          onDraw={rounds.draw}
        />
      )}
      {rounds.hasFailed && (
        <Text role="status" style={[styles.failure, { color: colors.error }]}>
          {t("guess.drawFailed")}
        </Text>
      )}
      {today.length > 0 && (
        <View>
          <SectionHeader label={t("guess.todayHeading")} colors={colors} style={styles.heading} />
          <TodaysGuesses guesses={today} />
        </View>
      )}
    </Animated.ScrollView>
  );
}

/**
 * The side padding of 16 and the banner's margin of -16 cancel each other, so the two must change
 * together.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 8, gap: 12 },
  // The banner has a margin of its own.
  banner: { marginHorizontal: -16 },
  heading: { paddingHorizontal: 4, marginTop: 12 },
  failure: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20, textAlign: "center" },
});
