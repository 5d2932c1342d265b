import type { ComponentProps } from "react";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { TextInput } from "./Text";

/** A filled text field; its size is the caller's. */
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
          // A sheet would cut off what is drawn around the field.
          outlineOffset: -2,
        },
        style,
      ]}
      {...props}
    />
  );
}
