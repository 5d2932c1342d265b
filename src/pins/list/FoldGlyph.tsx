import Svg, { Circle, Path } from "react-native-svg";

interface Props {
  folded: boolean;
  size: number;
  color: string;
}

/** A plus on a collapsed section, a minus on an expanded one. */
export function FoldGlyph({ folded, size, color }: Props) {
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Circle cx={12} cy={12} r={9} stroke={color} strokeWidth={1.8} />
      <Path
        d={folded ? "M8 12h8M12 8v8" : "M8 12h8"}
        stroke={color}
        strokeWidth={1.8}
        strokeLinecap="round"
      />
    </Svg>
  );
}
