import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { hapticArrival } from "@/theme/haptics";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { AccuracyMeter } from "./AccuracyMeter";
import { Dome } from "./Dome";
import { DOME_SIZE } from "./domeGeometry";
import { GameStatus } from "./GameStatus";
import { StepGuide } from "./StepGuide";
import { useDomeGame } from "./useDomeGame";

/** Total height of the texts and buttons above and below the dome. */
const WORDS_HEIGHT = 440;
const EDGES = 40;
/** Width of the dome in a low window, as a share of the window's. */
const LOW_SHARE = 0.4;
const MIN_SCALE = 0.7;
const MAX_SCALE = 1.2;

interface Props {
  title: ReactNode;
  footer: ReactNode;
  /** Called once, when the compass is calibrated. */
  onWin: () => void;
  /** Called if there is no sensor. */
  onMissing: () => void;
}

/** Calibration as a game: turning the phone lights dots, one for each orientation that the compass needs. */
export function CalibrationDome({ title, footer, onWin, onMissing }: Props) {
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const { lit, latest, accuracy, verdict, pointing } = useDomeGame(onMissing);
  // Stays true, since the sensor's accuracy may drop and recover.
  const [isWon, setWon] = useState(false);
  if (verdict === "calibrated" && !isWon) setWon(true);
  const win = useEffectEvent(() => {
    hapticArrival();
    onWin();
  });
  useEffect(() => {
    if (isWon) win();
  }, [isWon]);

  // In a low window the texts stand beside the dome.
  const isLow = isLowWindow({ width, height });
  const room = isLow
    ? Math.min(width * LOW_SHARE, height - top - bottom - EDGES)
    : Math.min(width - EDGES, height - top - bottom - WORDS_HEIGHT);
  const dome = (
    <Dome
      lit={lit}
      latest={latest}
      pointing={pointing}
      scale={Math.min(MAX_SCALE, Math.max(MIN_SCALE, room / DOME_SIZE))}
    />
  );
  return (
    <View style={isLow ? styles.row : styles.wide}>
      {isLow && dome}
      <View style={[styles.words, isLow && styles.beside]}>
        {title}
        <StepGuide />
        {!isLow && dome}
        <AccuracyMeter accuracy={accuracy} />
        <GameStatus verdict={verdict} litCount={lit.size} />
        {footer}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { maxWidth: "100%", flexDirection: "row", alignItems: "center", gap: 40 },
  wide: { width: "100%" },
  words: { alignItems: "center", gap: 8 },
  beside: { flexShrink: 1, width: 420 },
});
