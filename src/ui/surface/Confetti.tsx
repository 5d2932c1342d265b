/*
 * Draws bursts of confetti that run by themselves once fired. `fire` adds a burst to the state,
 * and each burst mounts a `Volley` with its own clock, which drives one animated path per colour.
 * When the clock runs out, the burst removes itself and `onBurstEnd` is called; without bursts no
 * `Svg` is mounted.
 */
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedProps,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
import { scheduleOnRN } from "react-native-worklets";
import { useM3Colors } from "@/theme/ThemeContext";
import { confettiPath, type ConfettiPiece, FADE_MS, makeVolley, VOLLEY_MS } from "./confettiPieces";

const MAX_BURSTS = 4;

const AnimatedPath = Animated.createAnimatedComponent(Path);

export interface ConfettiHandle {
  fire: () => void;
}

interface Props {
  ref?: Ref<ConfettiHandle>;
  /** Called when a burst has ended. */
  onBurstEnd?: () => void;
}

interface Burst {
  id: number;
  /**
   * Made once in `fire` and kept in state, so later renders draw the same pieces.
   */
  volley: ReturnType<typeof makeVolley>;
}

/** Confetti layer over the screen; `fire` starts a burst from both sides. */
export function Confetti({ ref, onBurstEnd }: Props) {
  const [bursts, setBursts] = useState<Burst[]>([]);
  const nextId = useRef(0);
  useImperativeHandle(ref, () => ({
    fire() {
      // The id serves as key, so that removing one burst doesn't remount, and thereby restart, the
      // others.
      const burst = { id: nextId.current++, volley: makeVolley() };
      // `slice(-3)` keeps the three newest, which makes at most four with the new one; the oldest
      // gives way.
      setBursts((live) => [...live.slice(1 - MAX_BURSTS), burst]);
    },
  }));
  const { width, height } = useWindowDimensions();
  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, styles.through]}>
      {bursts.length > 0 && (
        <Svg width={width} height={height}>
          {bursts.map(({ id, volley }) => (
            <Volley
              key={id}
              volley={volley}
              onEnd={() => {
                setBursts((live) => live.filter((burst) => burst.id !== id));
                onBurstEnd?.();
              }}
            />
          ))}
        </Svg>
      )}
    </View>
  );
}

function Volley({ volley, onEnd }: { volley: Burst["volley"]; onEnd: () => void }) {
  const timeMs = useSharedValue(0);
  // An effect event can use `onEnd` without being a dependency, so a new callback in a later
  // render doesn't restart the clock.
  const start = useEffectEvent(() => {
    const end = () => onEnd();
    // Target and duration are equal and the easing is linear, so the value is the elapsed time in
    // ms.
    timeMs.set(
      withTiming(VOLLEY_MS, { duration: VOLLEY_MS, easing: Easing.linear }, (finished) => {
        // This callback runs on the UI runtime, while `end` sets React state and has to run on the
        // RN one. A cancelled animation reports false and ends nothing.
        if (finished) scheduleOnRN(end);
      }),
    );
  });
  useEffect(() => start(), []);
  return volley.map(({ color, pieces }) => (
    <Pieces key={color} color={color} pieces={pieces} timeMs={timeMs} />
  ));
}

interface PiecesProps {
  color: string;
  pieces: ConfettiPiece[];
  timeMs: SharedValue<number>;
}

/** All pieces of one colour as a single path: hundreds of paths would be too slow. */
function Pieces({ color, pieces, timeMs }: PiecesProps) {
  const { width, height } = useWindowDimensions();
  // Bright colours would spoil the night vision.
  const { nightMode, primary } = useM3Colors();
  // Opacity stays 1 until `FADE_MS` remain, then falls evenly to 0; with half of `FADE_MS` left it
  // is 0.5.
  const shape = useAnimatedProps(() => ({
    d: confettiPath(pieces, timeMs.get(), width, height),
    opacity: Math.min(1, (VOLLEY_MS - timeMs.get()) / FADE_MS),
  }));
  return <AnimatedPath fill={nightMode ? primary : color} animatedProps={shape} />;
}

const styles = StyleSheet.create({ through: { pointerEvents: "none" } });
