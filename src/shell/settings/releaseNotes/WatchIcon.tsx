/*
 * Draws a watch as vector paths: two strap halves and a ring-shaped case.
 */
import Svg, { Path } from "react-native-svg";

/** Wrist-watch icon, which the icon font lacks. */
export function WatchIcon({ size = 18, color }: { size?: number; color: string }) {
  // The width follows the 384 by 512 view box: a size of 27 gives 20.25. The even-odd rule leaves
  // the dial open.
  return (
    <Svg aria-hidden width={(size * 384) / 512} height={size} viewBox="0 0 384 512" fill={color}>
      <Path d="M146 48h92a16 16 0 0 1 16 14l8 110a116 116 0 0 0-140 0l8-110a16 16 0 0 1 16-14z" />
      <Path d="M146 464h92a16 16 0 0 0 16-14l8-110a116 116 0 0 1-140 0l8 110a16 16 0 0 0 16 14z" />
      <Path
        fillRule="evenodd"
        d="M192 140a116 116 0 1 1 0 232a116 116 0 1 1 0-232zm0 42a74 74 0 1 0 0 148a74 74 0 1 0 0-148z"
      />
    </Svg>
  );
}
