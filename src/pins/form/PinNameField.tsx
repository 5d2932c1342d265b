/*
 * Input for a pin's name, with the length limit taken from the store's text limits. The caller
 * holds the text and picks the placeholder; the accessibility label is fixed, so the field is
 * still announced as the name field once it has text.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { PIN_NAME_MAX_LENGTH } from "@/store/textLimits";
import { Fonts } from "@/theme/fonts";
import { FormInput } from "@/ui/text/FormInput";

interface Props {
  value: string;
  onChangeText: (text: string) => void;
  placeholder: string;
}

export function PinNameField({ value, onChangeText, placeholder }: Props) {
  const t = useT();
  return (
    <FormInput
      value={value}
      onChangeText={onChangeText}
      placeholder={placeholder}
      maxLength={PIN_NAME_MAX_LENGTH}
      returnKeyType="done"
      aria-label={t("a11y.pin.nameField")}
      style={styles.input}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    height: 52,
    borderRadius: 16,
    paddingHorizontal: 16,
    fontFamily: Fonts.medium,
  },
});
