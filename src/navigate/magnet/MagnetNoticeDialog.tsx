/*
 * Shows a dialog that can't be dismissed until its text has been up for a fixed time. The dialog
 * holds one flag, whether the time is over, and hands its setter to the countdown inside the
 * message. The countdown sets the flag when its timer fires and clears it again when it unmounts,
 * so the next opening starts locked. Without `requireRead` there is no countdown and the dialog
 * can be closed at once.
 */
import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { DialogWindow } from "@/ui/dialog/DialogWindow";
import { CountdownProgressBar } from "@/ui/progress/CountdownProgressBar";
import { Text } from "@/ui/text/Text";

/**
 * Used for both the timer that unlocks the dialog and the bar, so that the bar ends as the button
 * becomes active.
 */
const READ_MS = 5000;
const BAR_FADE_MS = 220;
const BULLETS = [
  "navigate.magnetNotice.bullet1",
  "navigate.magnetNotice.bullet2",
  "navigate.magnetNotice.bullet3",
] as const;

interface Props {
  visible: boolean;
  onDismiss: () => void;
  /** Keeps the dialog open for at least 5 s. */
  requireRead?: boolean;
}

/** Warns that magnets near the phone disturb the compass. */
export function MagnetNoticeDialog({ visible, onDismiss, requireRead = true }: Props) {
  const t = useT();
  const [isOver, setOver] = useState(false);
  const isRead = isOver || !requireRead;
  // For ways of closing other than the button, which is disabled by the same flag: until the time
  // is over they do nothing.
  const guardedDismiss = () => {
    if (isRead) onDismiss();
  };
  return (
    <DialogWindow
      visible={visible}
      onDismiss={guardedDismiss}
      icon="magnet"
      title={t("navigate.magnetNotice.title")}
      message={
        <>
          {BULLETS.map((key) => (
            <Bullet key={key} text={t(key)} />
          ))}
          {requireRead && <ReadCountdown isOver={isOver} onOver={setOver} />}
        </>
      }
      actions={[
        { label: t("navigate.magnetNotice.button"), onPress: onDismiss, disabled: !isRead },
      ]}
    />
  );
}

/** The countdown bar; mounted anew with each opening of the dialog. */
function ReadCountdown({ isOver, onOver }: { isOver: boolean; onOver: (isOver: boolean) => void }) {
  // Kept in state, so a new render doesn't restart the bar.
  const [startedAt] = useState(() => Date.now());
  const opacity = useSharedValue(1);
  useEffect(() => {
    // The third argument is passed on to the callback, so this calls `onOver(true)`.
    const timer = setTimeout(onOver, READ_MS, true);
    return () => {
      clearTimeout(timer);
      onOver(false);
    };
  }, [onOver]);
  useEffect(() => {
    // Nothing sets the opacity back to 1: a new mount begins with a new value.
    if (isOver) opacity.set(withTiming(0, { duration: BAR_FADE_MS }));
  }, [isOver, opacity]);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View style={[styles.bar, fade]}>
      <CountdownProgressBar startedAt={startedAt} durationMs={READ_MS} />
    </Animated.View>
  );
}

function Bullet({ text }: { text: string }) {
  const { onSurfaceVariant: color } = useM3Colors();
  return (
    <View style={styles.bullet}>
      <Text aria-hidden style={[styles.text, { color }]}>
        •
      </Text>
      <Text style={[styles.text, styles.words, { color }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bullet: { flexDirection: "row", gap: 8, marginBottom: 8 },
  text: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  words: { flex: 1 },
  bar: { marginTop: 4 },
});
