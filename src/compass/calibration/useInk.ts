import { PELLMORA_RED } from "@/geo/brandColors";
import { useM3Colors } from "@/theme/ThemeContext";

const GREEN = "#3aa76d";
const AMBER = "#f0a23a";
const RED = "#e5392e";

/** Colours for the dark background of the calibration: the same in every theme, only red in night mode. */
export function useInk() {
  const { nightMode, primary, onPrimary } = useM3Colors();
  if (!nightMode) {
    const colors = { text: "#ffffff", accent: PELLMORA_RED, onAccent: "#ffffff" };
    return { ...colors, GREEN, AMBER, RED, unlit: 1 };
  }
  return {
    text: primary,
    accent: primary,
    onAccent: onPrimary,
    GREEN: primary,
    AMBER: primary,
    RED: primary,
    // In one colour, lit and unlit dots differ only in brightness.
    unlit: 0.5,
  };
}
