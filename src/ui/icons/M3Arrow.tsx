import Svg, { Path } from "react-native-svg";

/** The app's arrow in a 100 × 100 box: it points up and its base bows inward. */
export const M3_ARROW_PATH =
  "M 64.72 13.5 L 97.06 69.5 A 17 17 0 0 1 77.4 94.74 C 50 86 50 86 22.6 94.74 A 17 17 0 0 1 2.94 69.5 L 35.28 13.5 A 17 17 0 0 1 64.72 13.5 Z";

export function M3Arrow({ size = 24, color }: { size?: number; color: string }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100">
      <Path d={M3_ARROW_PATH} fill={color} />
    </Svg>
  );
}
