/*
 * Makes the pressable area of a row, puts together what a screen reader says about it and chooses
 * the content to draw. The position arrives through a subscription instead of a prop, so a move
 * renders this component without its parent. The distances worked out here feed both the spoken
 * label and the visible content. A tall row takes precedence over guess mode, and the plain
 * content is the fallback.
 */
import { useSyncExternalStore } from "react";
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { isLandmark } from "@/rules/guessTargets";
import type { Pin, TrashedPin } from "@/store/types";
import { hapticTabSwitch } from "@/theme/haptics";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import type { SpokenAction } from "@/ui/buttons/SpokenActions";
import { ROW_PADDING, SELECTED_ROW_BORDER_WIDTH } from "@/ui/list/rowMetrics";
import { distanceKey, parseDistanceKey } from "./distances";
import { GuessRowContent } from "./GuessRowContent";
import { useList } from "./ListContext";
import type { ListedPin } from "./listItems";
import { PinRowContent } from "./PinRowContent";
import { countdown, rowLabel, trailDetails } from "./rowTexts";
import { TallTrailContent } from "./TallTrailContent";
import { holdRow } from "./useRowSwipe";

interface Props {
  pin: ListedPin;
  actions: readonly SpokenAction[];
  tall: boolean;
  expiresAt: number | null;
  now: number;
  score?: number;
  tooClose?: boolean;
}

/** The texts of a row. Apart from `PinRow`, since they alone follow the user's position. */
export function PinRowButton({
  pin,
  actions,
  tall,
  expiresAt,
  now,
  score,
  tooClose = false,
}: Props) {
  const t = useT();
  const list = useList();
  const { trashed } = list;
  const isGuess = list.mode === "guess";
  const trailLengthM = list.trailLengthByPin?.get(pin.id);
  // React compares snapshots with Object.is, so an unchanged key causes no render. Parsing has to
  // stay outside the snapshot function: a new object on each call would count as a change every
  // time.
  const distances = parseDistanceKey(
    useSyncExternalStore(list.position.subscribe, () =>
      distanceKey(list.position.get(), pin, list.trailEndpointsByPin?.get(pin.id), list),
    ),
  );

  // Binds the pin to a handler and gives the haptic feedback before running it, for short and long
  // presses alike.
  const press = (handler: (pin: Pin | TrashedPin) => void) => () => {
    hapticTabSwitch();
    handler(pin);
  };
  const { onPinLongPress } = list;
  const onLongPress =
    onPinLongPress &&
    press((held) => {
      holdRow(held.id);
      onPinLongPress(held);
    });
  // Guess mode shows no countdown, even for a pin that expires.
  const ending = expiresAt === null || isGuess ? null : countdown(expiresAt, now, trashed, t);
  let details = ending ? [ending.label] : [];
  // A tall row adds its trail figures after the countdown and doesn't speak the score. In other
  // rows a score replaces the details.
  if (tall) details.push(...trailDetails(pin.id, list, list.units, t));
  else if (score !== undefined) details = [t("gameMode.percentAccurate", { pct: score })];
  let hint = t("a11y.home.pinHint");
  // The first match wins: trashed, then too close, then guess mode.
  if (trashed) hint = t("a11y.home.pinTrashedHint");
  else if (tooClose) {
    // A landmark is closed for the rest of the day, an own pin while the user is near it.
    hint = t(isLandmark(pin) ? "guess.alreadyPlayedTitle" : "gameMode.tooCloseTitle");
  } else if (isGuess) hint = t("a11y.home.pinGuessHint");
  // The padding is reduced by the width of the card's border, so the content sits ROW_PADDING
  // times the scale from the card's outer edge. Being too close only dims the row and changes the
  // hint; presses still reach the handler. It also outranks the trash: a row that is both gets an
  // opacity of 0.55, not 0.7.
  return (
    <PlatformPressable
      scrollCancel
      accessibilityLabel={rowLabel(
        {
          pin,
          trashed,
          distances,
          hasTrail: list.trailPinIds?.has(pin.id) === true,
          trailLengthM,
          units: list.units,
          details,
        },
        t,
      )}
      accessibilityHint={hint}
      accessibilityActions={actions.map(({ name, label }) => ({ name, label }))}
      onAccessibilityAction={({ nativeEvent }) =>
        actions.find(({ name }) => name === nativeEvent.actionName)?.run()
      }
      onPress={press(list.onPinPress)}
      onLongPress={onLongPress}
      style={[
        styles.press,
        {
          padding: ROW_PADDING * list.metrics.rowScale - SELECTED_ROW_BORDER_WIDTH,
          opacity: tooClose ? 0.55 : trashed ? 0.7 : 1,
        },
      ]}
    >
      {tall ? (
        <TallTrailContent pin={pin} distances={distances} />
      ) : isGuess ? (
        <GuessRowContent pin={pin} distances={distances} score={score} />
      ) : (
        <PinRowContent
          pin={pin}
          distances={distances}
          ending={ending}
          trailLengthM={trailLengthM}
        />
      )}
    </PlatformPressable>
  );
}

/**
 * Fills the card's height, so that the whole row reacts to a press.
 */
const styles = StyleSheet.create({
  press: { flex: 1 },
});
