import { StyleSheet, View } from "react-native";
import Svg, { Line } from "react-native-svg";
import { HOUR_WIDTH, joiningLines } from "./geometry";

interface Props {
  /** The middle of each hour's figure. */
  centresY: readonly number[];
  figureWidth: number;
  height: number;
  /** Of the line from this hour to the next. */
  colorFrom: (index: number) => string;
}

/** Joins the figures of neighbouring hours. */
export function JoiningLines({ centresY, figureWidth, height, colorFrom }: Props) {
  return (
    <View style={StyleSheet.absoluteFill}>
      <Svg width={centresY.length * HOUR_WIDTH} height={height}>
        {joiningLines(centresY, figureWidth).map(({ from, ...ends }) => (
          <Line
            key={from}
            {...ends}
            stroke={colorFrom(from)}
            strokeWidth={2}
            strokeLinecap="round"
          />
        ))}
      </Svg>
    </View>
  );
}
