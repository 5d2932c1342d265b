import Svg, { Path } from "react-native-svg";

const WIDTH = 112;
const HEIGHT = 118.6;
/** Rounded triangle with a thinner left side, like a printed Δ. */
const PATH =
  "M60.55 25.84L92.72 95.5A5 5 0 0 1 88.18 102.6L23.82 102.6A5 5 0 0 1 19.28 95.5L51.45 25.84A5 5 0 0 1 60.55 25.84ZM52.69 46.99L73.75 92.6L31.62 92.6Z";

/** Delta sign (Δ). */
export function DeltaIcon({ size = 40, color }: { size?: number; color: string }) {
  return (
    <Svg
      aria-hidden
      width={size}
      height={(size * HEIGHT) / WIDTH}
      viewBox={`0 0 ${WIDTH} ${HEIGHT}`}
    >
      <Path d={PATH} fill={color} fillRule="evenodd" />
    </Svg>
  );
}
