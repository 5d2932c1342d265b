import type { ComponentProps } from "react";
import { Platform, StyleSheet } from "react-native";
// oxlint-disable-next-line no-restricted-imports -- all others take theirs from here
import { Text as SystemText, TextInput as SystemTextInput } from "react-native";
import { Fonts, MAX_FONT_SCALE } from "@/theme/fonts";

const styles = StyleSheet.create({
  plain: { fontFamily: Fonts.regular },
  /** A browser would set a Latin name at the far end of an Arabic line; a phone does not. */
  aligned: Platform.OS === "web" ? { textAlign: "start" } : {},
});

/** A text in the app's font, which the system's text size enlarges only as far as layouts hold. */
export function Text({ style = styles.plain, ...props }: ComponentProps<typeof SystemText>) {
  return (
    <SystemText maxFontSizeMultiplier={MAX_FONT_SCALE} {...props} style={[styles.aligned, style]} />
  );
}

/** The same for a field to write in. */
export function TextInput({
  style = styles.plain,
  ...props
}: ComponentProps<typeof SystemTextInput>) {
  return (
    <SystemTextInput
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      {...props}
      style={[styles.aligned, style]}
    />
  );
}
