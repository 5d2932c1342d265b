/*
 * Draws a horizontal line that leads to a map pin, in a single colour. The even-odd rule turns the
 * inner circle of the pin into a hole, so the background shows through.
 */
import Svg, { Path } from "react-native-svg";

/** Straight to the pin. */
export function DirectPathIcon({ size = 20, color }: { size?: number; color: string }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 512 512">
      <Path
        fill={color}
        fillRule="evenodd"
        d="M 320 208 A 96 96 0 0 1 512 208 C 512 248 465 312 416 367.5 C 367 312 320 248 320 208 Z M 384 208 A 32 32 0 0 0 448 208 A 32 32 0 0 0 384 208 Z"
      />
      <Path d="M 32 368 H 336" stroke={color} strokeWidth={64} strokeLinecap="round" />
    </Svg>
  );
}
