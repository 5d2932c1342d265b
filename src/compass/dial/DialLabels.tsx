/*
 * Draws the labels in groups: translated letters at the cardinal points, numbers at the other
 * multiples of 30° and, in high detail, the remaining multiples of 10° on a smaller radius. Only
 * that last group gets the locked bearing, so only its labels fade under the lock arc. Turning
 * reaches the labels through shared values, and `memo` skips renders in which neither prop has
 * changed.
 */
import { memo } from "react";
import { useT } from "@/i18n";
import { faintColor } from "@/theme/faintColor";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { CardinalLabel } from "./CardinalLabel";
import { useDial } from "./DialContext";

const CARDINAL_LABELS = [
  { id: "n", angle: 0 },
  { id: "e", angle: 90 },
  { id: "s", angle: 180 },
  { id: "w", angle: 270 },
] as const;
/**
 * The angle is also the text: 30 becomes the label "30" at angle 30.
 */
const labelsAt = (angles: readonly number[]) =>
  angles.map((angle) => ({ label: String(angle), angle }));
const MAJOR_LABELS = labelsAt([30, 60, 120, 150, 210, 240, 300, 330]);
/**
 * Of the 36 multiples of 10, the 12 that divide by 30 belong to the other two groups; 24 remain,
 * from 10, 20, 40 up to 350.
 */
const SUBMAJOR_LABELS = labelsAt(
  Array.from({ length: 36 }, (_, index) => index * 10).filter((angle) => angle % 30 !== 0),
);
const SUBMAJOR_RADIUS = 147;

interface Props {
  highDetail: boolean;
  /** More than 1 on a small dial, whose labels would be too small to read. */
  textScale: number;
}

/** The letters and numbers around the dial. */
export const DialLabels = memo(function DialLabels({ highDetail, textScale }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { lockedBearing } = useDial();
  // Size and line height grow by the same factor, so the text keeps its proportions: 10 and 12
  // become 13 and 15.6 at a scale of 1.3.
  const type = (fontSize: number, lineHeight: number) => ({
    fontSize: fontSize * textScale,
    lineHeight: lineHeight * textScale,
  });
  return (
    <>
      {CARDINAL_LABELS.map(({ id, angle }) => {
        const label = t(`cardinals.${id}`);
        return (
          <CardinalLabel
            key={id}
            label={label}
            isNorth={id === "n"}
            angle={angle}
            colors={colors}
            // Abbreviations such as "Wsch" are drawn smaller, or they would cover the ticks.
            {...(label.length > 2 ? type(14, 18) : type(22, 28))}
          />
        );
      })}
      {MAJOR_LABELS.map((row) => (
        <CardinalLabel key={row.angle} {...row} colors={colors} {...type(13, 16)} />
      ))}
      {highDetail &&
        SUBMAJOR_LABELS.map((row) => (
          <CardinalLabel
            key={row.angle}
            {...row}
            colors={colors}
            {...type(10, 12)}
            fontFamily={Fonts.medium}
            color={faintColor(colors)}
            radius={SUBMAJOR_RADIUS}
            lockedBearing={lockedBearing}
          />
        ))}
    </>
  );
});
