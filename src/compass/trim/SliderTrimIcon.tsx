/*
 * Draws a solid bar, a faded bar and an upright knob between them on a 24-unit canvas, which
 * scales to `size` and takes one colour throughout.
 */
import Svg, { Rect } from "react-native-svg";

interface Props {
  color: string;
  size?: number;
}

/** A slider that stands off its middle. */
export function SliderTrimIcon({ color, size = 20 }: Props) {
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 24 24">
      <Rect x={2} y={10.5} width={7.5} height={3} rx={1.5} fill={color} />
      <Rect x={14.5} y={10.5} width={7.5} height={3} rx={1.5} fill={color} opacity={0.35} />
      <Rect x={10.75} y={5.5} width={2.5} height={13} rx={1.25} fill={color} />
    </Svg>
  );
}
