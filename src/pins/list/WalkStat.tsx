import { NO_VALUE } from "@/geo/noValue";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { faintInk } from "@/theme/faintInk";
import { useM3Colors } from "@/theme/ThemeContext";
import { TrailStat } from "./TrailStat";

interface Props {
  glyph: GlyphName;
  /** Null where nobody has counted. */
  value: string | null;
  textScale: number;
}

/** A figure of a walk, or the dash that stands for it. */
export function WalkStat({ value, ...stat }: Props) {
  const colors = useM3Colors();
  return (
    <TrailStat
      {...stat}
      color={colors.primary}
      value={value ?? NO_VALUE}
      valueColor={value === null ? faintInk(colors) : undefined}
    />
  );
}
