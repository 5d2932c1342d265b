/*
 * Gives screen readers the heading or the advice for a turn as the label of an empty view. While
 * the screen is focused and may be read aloud, a timer takes a reading each second, passes it to
 * the heading voice, and updates the label; only a step that is due is announced too.
 */
import { useIsFocused } from "expo-router/react-navigation";
import { useEffect, useEffectEvent, useState } from "react";
import { StyleSheet, View } from "react-native";
import { type Translate, useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { useAppStore } from "@/store/appStore";
import { useMayBeReadAloud } from "@/ui/useScreenReader";
import { createHeadingVoice } from "./headingVoice";
import { offCourseDeg, type ReadoutState, STATE, wholeDegrees } from "./readout";

/**
 * The voice measures rest as the turn between two calls, so its limits depend on this interval.
 */
const INTERVAL_MS = 1000;

function textOf(state: ReadoutState, headingDeg: number, lockedDeg: number | null, t: Translate) {
  if (state === STATE.ON_COURSE) return t("compass.onCourse");
  if (state === STATE.TURN_AROUND) return t("compass.turnAround");
  if (state === STATE.UNLOCKED || lockedDeg === null) {
    return t("a11y.compass.headingDegrees", { degrees: wholeDegrees(headingDeg) });
  }
  // A heading of 120 with a lock at 90 is read as 30 degrees to the left.
  const degrees = Math.round(Math.abs(offCourseDeg(headingDeg, lockedDeg)));
  const isLeft = state === STATE.TURN_LEFT;
  return t(isLeft ? "a11y.compass.turnLeftDegrees" : "a11y.compass.turnRightDegrees", { degrees });
}

/**
 * Heading text for screen readers, laid over the drawn one. It is announced once the phone has stopped
 * turning.
 */
export function SpokenHeading({ readHeading }: { readHeading: () => number | null }) {
  const t = useT();
  const mayBeRead = useMayBeReadAloud();
  const isListening = useIsFocused() && mayBeRead;
  // Created once, so its memory of the last announcement survives renders and pauses in listening.
  const [voice] = useState(createHeadingVoice);
  const [text, setText] = useState("");

  // An effect event sees the latest `t` and `readHeading` without restarting the timer.
  const listen = useEffectEvent(() => {
    const headingDeg = readHeading();
    // Without a heading the label and the voice's memory stay as they are.
    if (headingDeg === null) return;
    const lockedDeg = useAppStore.getState().lockedBearing;
    const { readout, isDue } = voice(headingDeg, lockedDeg);
    const next = textOf(readout, headingDeg, lockedDeg, t);
    setText(next);
    if (isDue) announce(next);
  });
  useEffect(() => {
    if (!isListening) return;
    // The first label shouldn't have to wait for a whole interval.
    const first = setTimeout(() => listen(), 0);
    const timer = setInterval(() => listen(), INTERVAL_MS);
    return () => {
      clearTimeout(first);
      clearInterval(timer);
    };
  }, [isListening]);
  return <View accessible role="img" aria-label={text} style={styles.middle} />;
}

const styles = StyleSheet.create({
  middle: { position: "absolute", top: "38%", bottom: "38%", start: "25%", end: "25%" },
});
