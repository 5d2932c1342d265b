/*
 * Draws a phone with a zigzag wave on each side, in one colour.
 */
import Svg, { Path, Rect } from "react-native-svg";

/** Vibrating phone. */
export function MobileVibrateIcon({ size = 20, color }: { size?: number; color: string }) {
  const line = { stroke: color, strokeWidth: 48, strokeLinecap: "round" } as const;
  // The height follows the view box, so a width of 20 gives 20 * 512 / 576, about 17.8.
  return (
    <Svg aria-hidden width={size} height={(size * 512) / 576} viewBox="0 0 576 512" fill="none">
      <Rect x={176} y={24} width={224} height={464} rx={48} fill={color} />
      <Path d="M104 152l-40 52 40 52-40 52 40 52" strokeLinejoin="round" {...line} />
      <Path d="M472 152l40 52-40 52 40 52-40 52" strokeLinejoin="round" {...line} />
    </Svg>
  );
}
