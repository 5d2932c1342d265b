import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import type { TextRun } from "./positionAge";

/** Text runs with emphasised values, for use inside a Text. */
export function TextRuns({ runs }: { runs: readonly TextRun[] }) {
  const { onSurface } = useM3Colors();
  return runs.map(({ text, isValue }, index) =>
    isValue ? (
      <Text key={index} style={{ fontFamily: Fonts.medium, color: onSurface }}>
        {text}
      </Text>
    ) : (
      text
    ),
  );
}
