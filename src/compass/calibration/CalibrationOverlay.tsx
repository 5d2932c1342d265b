/*
 * Guides the user through calibrating the compass in a full window. It first asks whether the
 * rotation sensor is available, and shows neither guide until the answer is in. With a sensor it
 * shows the dome game, otherwise a description with a figure of eight; the game can also fall back
 * to that description if it finds no sensor. Both share the same title and footer, and confetti
 * lies over either of them.
 */
import { useCallback, useEffect, useRef, useState } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { isAvailableAsync } from "@/sensors/rotationVector";
import { Fonts } from "@/theme/fonts";
import { Button } from "@/ui/buttons/Button";
import { FullWindow } from "@/ui/dialog/FullWindow";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import { Confetti, type ConfettiHandle } from "@/ui/surface/Confetti";
import { Text } from "@/ui/text/Text";
import { CalibrationDome } from "./CalibrationDome";
import { FigureEight } from "./FigureEight";
import { MORE_HEIGHT, MoreConfettiButton } from "./MoreConfettiButton";
import { useInk } from "./useInk";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

/** Full-screen guide for calibrating the compass by moving the phone. */
export function CalibrationOverlay({ visible, onDismiss }: Props) {
  const t = useT();
  return (
    <FullWindow
      visible={visible}
      name={t("compass.calibrateTitle")}
      transparent
      onClose={onDismiss}
    >
      <Calibration onDone={onDismiss} />
    </FullWindow>
  );
}

/**
 * Holds the state of one calibration. onDone is tied to the button in the footer, so winning the
 * game fires the confetti but does not close the window.
 */
function Calibration({ onDone }: { onDone: () => void }) {
  const t = useT();
  const ink = useInk();
  const { top, bottom } = useSafeAreaInsets();
  const { start, end } = useSideInsets();
  // Three states: null while the answer is awaited, true for the dome, false for the written
  // guide. Both branches below compare strictly, so null shows neither.
  const [hasSensor, setHasSensor] = useState<boolean | null>(null);
  // Set when a burst of confetti ends, not when it starts, and never reset here. From then on the
  // footer offers more confetti in place of the battery pack note.
  const [hasCelebrated, setCelebrated] = useState(false);
  const confetti = useRef<ConfettiHandle>(null);
  // Does nothing while the ref is empty. It serves both the win and the button for more.
  const fire = () => confetti.current?.fire();
  // Memoized, so the dome's game receives the same callback on each render. Calling it swaps the
  // dome for the written guide.
  const giveUp = useCallback(() => setHasSensor(false), []);

  useEffect(() => {
    // The answer may arrive after unmounting. The cleanup sets this flag, and settle then drops
    // the late answer.
    let isCancelled = false;
    const settle = (answer: boolean) => {
      if (!isCancelled) setHasSensor(answer);
    };
    // A rejected check counts as no sensor, so a failure leads to the written guide instead of
    // leaving the window without content.
    isAvailableAsync().then(settle, () => settle(false));
    return () => {
      isCancelled = true;
    };
  }, []);

  const title = (
    <Text role="heading" style={[styles.title, { color: ink.text }]}>
      {t("compass.calibrateTitle")}
    </Text>
  );
  // Built once per render and placed by whichever guide is shown, so the done button is at hand in
  // both.
  const footer = (
    <>
      <View style={styles.done}>
        <Button title={t("compass.calibrateDone")} onPress={onDone} />
      </View>
      <View style={styles.last}>
        {hasCelebrated ? <MoreConfettiButton onPress={fire} /> : <BatteryPackNote />}
      </View>
    </>
  );
  return (
    <View style={styles.ground}>
      <ScrollView
        contentContainerStyle={[
          styles.content,
          {
            paddingTop: top + EDGE,
            paddingBottom: bottom + EDGE,
            paddingStart: start + EDGE,
            paddingEnd: end + EDGE,
          },
        ]}
      >
        {hasSensor === true && (
          <CalibrationDome title={title} footer={footer} onWin={fire} onMissing={giveUp} />
        )}
        {hasSensor === false && (
          <View style={styles.guide}>
            {title}
            <Text style={[styles.text, { color: ink.text }]}>
              {t("compass.calibrateDescription")}
            </Text>
            <FigureEight />
            {footer}
          </View>
        )}
      </ScrollView>
      <Confetti ref={confetti} onBurstEnd={() => setCelebrated(true)} />
    </View>
  );
}

/**
 * Takes the place of the confetti button until the first burst has ended.
 */
function BatteryPackNote() {
  const t = useT();
  const ink = useInk();
  return (
    <View style={styles.note}>
      <FaIcon name="battery-half" size={14} color={ink.text} solid />
      <Text style={[styles.noteText, { color: ink.text }]}>
        {t("compass.calibrateBatteryPackNote")}
      </Text>
    </View>
  );
}

/**
 * Added to the insets on each side, so content keeps this distance from the safe area and not just
 * from the window's edge.
 */
const EDGE = 16;

const styles = StyleSheet.create({
  // Dark enough for light texts over any screen.
  ground: { flex: 1, backgroundColor: "rgba(8,8,10,0.98)" },
  content: { flexGrow: 1, alignItems: "center", justifyContent: "center" },
  title: { fontFamily: Fonts.semiBold, fontSize: 22, lineHeight: 28, textAlign: "center" },
  guide: { width: "100%", maxWidth: 420, alignItems: "center", gap: 12 },
  text: { fontFamily: Fonts.regular, fontSize: 15, lineHeight: 21, textAlign: "center" },
  done: { width: 200, marginTop: 4 },
  // As high as the button that replaces the note, so that nothing moves.
  last: { width: "100%", minHeight: MORE_HEIGHT, alignItems: "center", justifyContent: "center" },
  note: {
    flexDirection: "row",
    alignItems: "center",
    gap: 10,
    width: "100%",
    maxWidth: 360,
    opacity: 0.7,
  },
  noteText: { flexShrink: 1, fontFamily: Fonts.regular, fontSize: 12, lineHeight: 16 },
});
