import Svg, { Circle } from "react-native-svg";

/** A dashed ring for the sun or the moon below the horizon. */
export function BelowHorizon({ size, color }: { size: number; color: string }) {
  return (
    <Svg aria-hidden width={size} height={size}>
      <Circle
        cx={size / 2}
        cy={size / 2}
        r={size / 2 - 3}
        fill="none"
        stroke={color}
        strokeWidth={1.5}
        strokeDasharray={[2, 2]}
      />
    </Svg>
  );
}
