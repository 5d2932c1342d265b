import { PELLMORA_RED } from "@/geo/brandColors";
import { useM3Colors } from "@/theme/ThemeContext";

const GREEN = "#3aa76d";
const AMBER = "#f0a23a";
const RED = "#e5392e";

/** On the dark ground of the calibration, whatever the theme; red alone by night. */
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
    // Nothing but its brightness tells a lit dot from the others.
    unlit: 0.5,
  };
}
