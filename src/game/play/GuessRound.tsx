/*
 * Runs one guess from aiming to the result. The heading, the compass state and the position signal
 * together decide whether the button is enabled; `lock` then hands the aim to `lockIn`, and the
 * parent passes the outcome back as `result`. At that point `ResultView` replaces `AimView`, while
 * the arrow is a layer above both and moves to its new place. The layout hook is fed by the
 * measuring callbacks of both views.
 */
import { useRef } from "react";
import { StyleSheet, View } from "react-native";
import { NoCompass } from "@/compass/NoCompass";
import { useInterferenceHaptic } from "@/compass/useInterferenceHaptic";
import { candidateFrom } from "@/game/countries/candidates";
import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { getBucket } from "@/rules/guessScoring";
import { useCompassInterference } from "@/sensors/useCompassInterference";
import { useAppStore } from "@/store/appStore";
import { Confetti, type ConfettiHandle } from "@/ui/surface/Confetti";
import { useUnits } from "@/ui/useUnits";
import { AimBanners } from "./AimBanners";
import { AimView } from "./AimView";
import { PlayArrow } from "./PlayArrow";
import { resultText } from "./resultText";
import { ResultView } from "./ResultView";
import { useAim } from "./useAim";
import { useGuessSignal } from "./useGuessSignal";
import type { GuessTarget } from "./useGuessTarget";
import type { GuessResult, LockIn } from "./useLockIn";
import { usePlayLayout } from "./usePlayLayout";
import { useTargetTurn } from "./useTargetTurn";

interface Props {
  target: GuessTarget;
  /** Null while the user still aims. */
  result: GuessResult | null;
  /**
   * Returns nothing if no guess could be made; the user then goes on aiming.
   */
  lockIn: LockIn;
}

/** A guess: the arrow follows the phone, then turns to the target. */
export function GuessRound({ target, result, lockIn }: Props) {
  const t = useT();
  const units = useUnits();
  const confetti = useRef<ConfettiHandle>(null);
  const interference = useCompassInterference({
    enabled: true,
    devForce: useAppStore((state) => state.devForceCompassInterference),
  });
  useInterferenceHaptic(interference);
  const { showInterference, showNeedsCalibration, showFieldChanged } = interference;
  const { turnDeg, follow } = useTargetTurn();
  // Reports the sensor's accuracy back to the interference hook, which therefore has to be set up
  // first.
  const { aim, steady, unstable, obstacle } = useAim({
    isAiming: result === null,
    onAccuracy: interference.reportRotationAccuracy,
    // Does nothing while aiming, as `result` is still null. Afterwards each new heading goes to
    // `follow` along with the result, so the arrow keeps up with a phone that is turned.
    onHeading: (headingDeg) => result && follow(result, headingDeg),
  });
  const signal = useGuessSignal(target);
  const { user, isWeak, isTooPoor } = signal;
  const { round } = target;
  // Without a position nothing is ruled out yet, and a target without a round is never out of
  // play. `makeGuess` makes the same test, so the button is disabled where a guess would come back
  // as null.
  const isOutOfPlay =
    user !== null && round !== undefined && !candidateFrom(user, round.country, target.model);
  // `showFieldChanged` is left out: it blocks the button but doesn't disturb the arrow. `obstacle`
  // matters here after the guess, because during aiming it hides the arrow altogether.
  const isDisturbed = showInterference || showNeedsCalibration || isWeak || obstacle !== null;
  const layout = usePlayLayout(result !== null);
  // Used for the announcement and for the arrow's label, so screen readers get the same sentence
  // both times.
  const spoken = (made: GuessResult) =>
    t("gameMode.resultA11y", {
      error: resultText(made.guess, target.name, t),
      distance: units.distance(made.guess.distanceMeters),
    });

  // Works with the returned `made`, because the `result` of this render is still null.
  function lock() {
    const made = lockIn(target, aim);
    if (!made) return;
    // Turns the arrow at once: a phone at rest may send no more headings.
    follow(made, made.guess.guessBearing);
    announce(spoken(made));
    const { errorDegrees, arcHalfWidthDeg } = made.guess;
    // `ResultView` computes its bucket from the same two values, so confetti and label agree.
    if (getBucket(errorDegrees, arcHalfWidthDeg) === "hit") confetti.current?.fire();
  }

  return (
    <View style={[styles.fill, styles.frame]}>
      <View style={[styles.fill, layout.insets]}>
        {result ? (
          <ResultView result={result} isLow={layout.isLow} onHeaderLayout={layout.measureHeader} />
        ) : (
          <AimView
            name={target.name}
            banners={
              <AimBanners
                interference={interference}
                signal={signal}
                outOfPlay={isOutOfPlay ? target.name : null}
              />
            }
            obstacle={obstacle && <NoCompass obstacle={obstacle} />}
            hasPosition={user !== null}
            isSteady={steady || obstacle !== null}
            canLock={
              steady &&
              obstacle === null &&
              user !== null &&
              !isTooPoor &&
              !isOutOfPlay &&
              !(showInterference || showNeedsCalibration || showFieldChanged)
            }
            onLock={lock}
            isLow={layout.isLow}
            onTopLayout={layout.measureTop}
            onTextsLayout={layout.measureTexts}
          />
        )}
      </View>
      {(result || !obstacle) && (
        <PlayArrow
          place={layout.arrow}
          turnDeg={turnDeg}
          isDisturbed={isDisturbed || (!result && unstable)}
          label={result ? spoken(result) : undefined}
        />
      )}
      <Confetti ref={confetti} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Keeps browsers from scrolling to an arrow outside of the screen.
  frame: { overflow: "hidden" },
});
