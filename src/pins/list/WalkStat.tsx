import { NO_VALUE } from "@/geo/format";
import { faintColor } from "@/theme/faintColor";
import { useM3Colors } from "@/theme/ThemeContext";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { TrailStat } from "./TrailStat";

interface Props {
  glyph: GlyphName;
  /** Null if it wasn't measured. */
  value: string | null;
  textScale: number;
}

/** A figure with its glyph; a dash if it wasn't measured. */
export function WalkStat({ value, ...stat }: Props) {
  const colors = useM3Colors();
  return (
    <TrailStat
      {...stat}
      color={colors.primary}
      value={value ?? NO_VALUE}
      valueColor={value === null ? faintColor(colors) : undefined}
    />
  );
}
