import { PELLMORA_RED } from "@/geo/brandColors";
import { useM3Colors } from "@/theme/ThemeContext";

const GREEN = "#3aa76d";
const AMBER = "#f0a23a";
const RED = "#e5392e";

/** On the dark ground of the calibration, whatever the theme; red alone by night. */
export function useInk() {
  const { nightMode, primary, onPrimary } = useM3Colors();
  if (!nightMode) {
    return { text: "#ffffff", accent: PELLMORA_RED, onAccent: "#ffffff", GREEN, AMBER, RED };
  }
  return {
    text: primary,
    accent: primary,
    onAccent: onPrimary,
    GREEN: primary,
    AMBER: primary,
    RED: primary,
  };
}
