/*
 * Combines an initial query with change events to report whether a screen reader runs, and passes
 * texts on to be spoken. A shared flag lets the query answer only while no event or unsubscribing
 * has come first.
 */
import { AccessibilityInfo } from "react-native";
import type { ScreenReader } from "./types";

export const TELLS_WHETHER_RUNNING: ScreenReader["TELLS_WHETHER_RUNNING"] = true;

export const watchScreenReader: ScreenReader["watchScreenReader"] = (listener) => {
  let waiting = true;
  const answer = (running: boolean) => {
    if (waiting) listener(running);
    waiting = false;
  };
  void AccessibilityInfo.isScreenReaderEnabled().then(answer, () => answer(false));
  const subscription = AccessibilityInfo.addEventListener("screenReaderChanged", (running) => {
    // Race: this event is newer than the result of the initial query.
    waiting = false;
    listener(running);
  });
  return () => {
    // The query can't be cancelled, so its late answer must be ignored.
    waiting = false;
    subscription.remove();
  };
};

export const announce: ScreenReader["announce"] = (text) =>
  AccessibilityInfo.announceForAccessibility(text);
