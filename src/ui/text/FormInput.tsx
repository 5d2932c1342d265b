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
          // No focus ring: Chrome draws it white on dark pages, whatever `outlineColor` says. The caret shows the focus.
          outlineStyle: "solid",
          outlineWidth: 0,
        },
        style,
      ]}
      {...props}
    />
  );
}
