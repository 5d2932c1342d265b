/*
 * Renders a themed text input for a name and keeps no text itself: edits go out through
 * `onChangeText`, and the caller must pass the result back as `value`.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { TextInput } from "@/ui/Text";

interface Props {
  value: string;
  onChangeText: (text: string) => void;
  placeholder: string;
}

export function PinNameField({ value, onChangeText, placeholder }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // The spoken label is fixed, so it stays the same whatever placeholder the caller gives.
  return (
    <TextInput
      value={value}
      onChangeText={onChangeText}
      placeholder={placeholder}
      placeholderTextColor={colors.onSurfaceVariant}
      returnKeyType="done"
      aria-label={t("a11y.pin.nameField")}
      style={[
        styles.input,
        { color: colors.onSurface, backgroundColor: colors.surfaceContainerHighest },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    height: 52,
    borderRadius: 16,
    paddingHorizontal: 16,
    fontFamily: Fonts.medium,
    fontSize: 16,
  },
});
