/*
 * Draws the arrow with two coloured ghosts behind it that jitter while `active` is true. Three
 * shared values drive both ghosts: `intensity` fades the effect in and out, `phase` loops from 0
 * to 1, and `cycle` counts the loops. Each ghost passes them to `ghostAt` in its animated style,
 * so the glitch runs without renders.
 */
import { useEffect } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  cancelAnimation,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";
import { FaIcon } from "@/ui/icons/FaIcon";
import { NAV_ARROW_SIZE } from "./geometry";
import {
  CYAN_GHOST,
  type Ghost,
  ghostAt,
  GLITCH_CYCLE_MS,
  GLITCH_POWER,
  RED_GHOST,
} from "./glitch";

const FADE_MS = 250;
/**
 * Keeps the counter, and with it the seed of the jitter, within a bounded range.
 */
const MAX_CYCLES = 100_000;

interface Props {
  size: number;
  color: string;
  /** Turns the glitch on. */
  active: boolean;
  /** Strength of the glitch, 0 to 1. */
  power?: number;
}

/** The guidance arrow, with a glitch while its direction can't be trusted. */
export function InterferenceArrow({ size, color, active, power = GLITCH_POWER }: Props) {
  const intensity = useSharedValue(0);
  const phase = useSharedValue(0);
  const cycle = useSharedValue(0);

  // The phase is set to 0 before the loop starts, because a repeat without reversal returns to the
  // value it began with: from 0.4 it would only cover 0.4 to 1. When the glitch ends, phase 0 puts
  // the ghosts right behind the arrow while they fade. The loop has no end of its own, so the
  // cleanup must cancel it.
  useEffect(() => {
    intensity.set(withTiming(active ? 1 : 0, { duration: FADE_MS }));
    phase.set(0);
    if (active) phase.set(withRepeat(withTiming(1, { duration: GLITCH_CYCLE_MS }), -1, false));
    return () => cancelAnimation(phase);
  }, [active, intensity, phase]);
  // A phase that drops, such as from 0.99 to 0.01, means that a new loop has begun. Without the
  // count, each loop would repeat the same jumps, as their directions are derived from the cycle
  // and the phase.
  useAnimatedReaction(
    () => phase.get(),
    (now, before) => {
      if (before !== null && now < before) cycle.set((cycle.get() + 1) % MAX_CYCLES);
    },
  );

  const shared = { size, power, intensity, phase, cycle };
  // The ghosts are positioned absolutely, so the plain arrow alone gives the view its size. It
  // comes last and is therefore drawn over them.
  return (
    <View>
      <GhostArrow ghost={CYAN_GHOST} {...shared} />
      <GhostArrow ghost={RED_GHOST} {...shared} />
      <NavArrow size={size} color={color} />
    </View>
  );
}

interface GhostProps {
  ghost: Ghost;
  size: number;
  power: number;
  intensity: SharedValue<number>;
  phase: SharedValue<number>;
  cycle: SharedValue<number>;
}

function GhostArrow({ ghost, size, power, intensity, phase, cycle }: GhostProps) {
  const style = useAnimatedStyle(() => {
    const { x, y, opacity } = ghostAt(ghost, phase.get(), cycle.get(), intensity.get(), power);
    return { opacity, transform: [{ translateX: x }, { translateY: y }] };
  });
  return (
    <Animated.View style={[styles.ghost, style]}>
      <NavArrow size={size} color={ghost.color} />
    </Animated.View>
  );
}

function NavArrow({ size = NAV_ARROW_SIZE, color }: { size?: number; color: string }) {
  return <FaIcon name="arrow-up-long" size={size} color={color} solid />;
}

const styles = StyleSheet.create({ ghost: { position: "absolute", top: 0, left: 0 } });
