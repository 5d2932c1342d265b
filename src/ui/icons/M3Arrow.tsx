import Svg, { Path } from "react-native-svg";
import { M3_ARROW_PATH } from "./arrowPath";

export function M3Arrow({ size = 24, color }: { size?: number; color: string }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100">
      <Path d={M3_ARROW_PATH} fill={color} />
    </Svg>
  );
}
