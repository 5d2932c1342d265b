import type { ComponentProps } from "react";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { TextInput } from "./Text";

/** Filled text field; the caller sets its size. */
export function FormInput({ style, ...props }: ComponentProps<typeof TextInput>) {
  const colors = useM3Colors();
  return (
    <TextInput
      placeholderTextColor={colors.onSurfaceVariant}
      style={[
        {
          color: colors.onSurface,
          backgroundColor: colors.surfaceContainerHighest,
          fontFamily: Fonts.regular,
          fontSize: 16,
          // No focus ring: the caret shows the focus. On dark pages, Chrome ignores `outlineColor` and draws it white.
          outlineStyle: "solid",
          outlineWidth: 0,
        },
        style,
      ]}
      {...props}
    />
  );
}
