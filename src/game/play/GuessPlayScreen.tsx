/*
 * Opens the guessing route for one target id. The outer component waits for the stored state and
 * sends users who haven't finished onboarding to the start; the inner one looks up the target,
 * holds the result of the lock-in and shows either the round or a notice. Once there is a result,
 * it wins over both the daily limit and the looked-up target, so the screen keeps showing the
 * outcome after the guess.
 */
import { Redirect, useLocalSearchParams } from "expo-router";
import { StyleSheet, View } from "react-native";
import { isDailyLimited } from "@/game/tab/targets";
import { useT } from "@/i18n";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { isTargetLockedToday } from "@/rules/guessStats";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { BackButton } from "@/ui/buttons/BackButton";
import { SafeArea } from "@/ui/layout/SafeArea";
import { ThemeBackground } from "@/ui/surface/ThemeBackground";
import { Text } from "@/ui/text/Text";
import { useMinuteClock } from "@/ui/useClock";
import { GuessRound } from "./GuessRound";
import { useGuessTarget } from "./useGuessTarget";
import { useLockIn } from "./useLockIn";

export function GuessPlayScreen() {
  useRenderPerfLog("guess-play");
  const { pinId = "" } = useLocalSearchParams();
  // A parameter that is given twice arrives as a list.
  const id = String(pinId);
  const isLoaded = usePersistHydrated();
  // Read before the early returns, because hooks must run in the same order in every render.
  const isWelcomed = useAppStore((state) => state.hasCompletedOnboarding);
  // The route can be opened before the state has loaded.
  if (!isLoaded) return <ThemeBackground />;
  // Tested after loading, since the flag can't be relied on until the stored state has arrived.
  if (!isWelcomed) return <Redirect href="/" />;
  // The `key` remounts the content when the id changes, so the result of one target can't appear
  // under another.
  return (
    <ThemeBackground>
      <GuessScreenContent key={id} id={id} />
    </ThemeBackground>
  );
}

function GuessScreenContent({ id }: { id: string }) {
  const t = useT();
  const found = useGuessTarget(id);
  const { result, lockIn } = useLockIn();
  // Updates at midnight, when the target opens again.
  const isLimited = isDailyLimited(id) && !result;
  const now = useMinuteClock(isLimited);
  // With a result `isLimited` is false, so this is false too, whatever `guesses` now holds. The
  // selector returns a boolean, so other changes of the store don't render the screen again.
  const isPlayed = useAppStore(({ guesses }) => isLimited && isTargetLockedToday(guesses, id, now));
  // After the guess, a country's round is no longer in the store.
  const target = result?.target ?? found;
  // Comes before the check for a missing target: a target played today gets this text even if it
  // can no longer be found.
  if (isPlayed) {
    return <Notice title={t("guess.alreadyPlayedTitle")} text={t("guess.alreadyPlayedBody")} />;
  }
  if (!target) return <Notice title={t("gameMode.pinNotFound")} />;
  return <GuessRound target={target} result={result} lockIn={lockIn} />;
}

/** Shown if the target can't be guessed. */
function Notice({ title, text }: { title: string; text?: string }) {
  const colors = useM3Colors();
  return (
    <SafeArea bottom style={styles.fill}>
      <View style={styles.header}>
        <BackButton />
      </View>
      <View style={styles.notice}>
        <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
          {title}
        </Text>
        {text && <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>{text}</Text>}
      </View>
    </SafeArea>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { padding: 8 },
  notice: { flex: 1, alignItems: "center", justifyContent: "center", padding: 32, gap: 12 },
  title: { fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 26, textAlign: "center" },
  text: { fontFamily: Fonts.regular, fontSize: 15, lineHeight: 21, textAlign: "center" },
});
