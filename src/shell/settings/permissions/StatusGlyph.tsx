import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";

export const GOOD_GREEN = "#3aa76d";
export const POOR_AMBER = "#e0992f";
export const NEUTRAL_GRAY = "#8e8e93";

export type Status = "good" | "poor" | "open";

/** Status icon at the end of a row, whose subtitle says the same in words. */
export function StatusGlyph({ status }: { status: Status }) {
  const { nightMode, primary } = useM3Colors();
  // Night mode shows red only, which keeps the eyes adapted to the dark.
  const color = (own: string) => (nightMode ? primary : own);
  switch (status) {
    case "good":
      return <FaIcon name="circle-check" size={20} color={color(GOOD_GREEN)} solid />;
    case "poor":
      return <FaIcon name="triangle-exclamation" size={18} color={color(POOR_AMBER)} solid />;
    case "open":
      return <FaIcon name="circle" size={20} color={color(NEUTRAL_GRAY)} />;
  }
}
