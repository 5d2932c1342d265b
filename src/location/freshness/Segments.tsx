import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import type { Segment } from "./ageTexts";

/** A sentence with emphasised times and ages, for use inside a Text. */
export function Segments({ segments }: { segments: readonly Segment[] }) {
  const { onSurface } = useM3Colors();
  return segments.map(({ text, emphasis }, index) =>
    emphasis ? (
      <Text key={index} style={{ fontFamily: Fonts.medium, color: onSurface }}>
        {text}
      </Text>
    ) : (
      text
    ),
  );
}
