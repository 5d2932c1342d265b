import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { TextInput } from "@/ui/Text";

const GROUP_NAME_MAX_LENGTH = 40;

interface Props {
  value: string;
  onChangeText: (text: string) => void;
  onSubmit: () => void;
  autoFocus?: boolean;
}

export function GroupNameField({ value, onChangeText, onSubmit, autoFocus }: Props) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <TextInput
      autoFocus={autoFocus}
      value={value}
      onChangeText={onChangeText}
      onSubmitEditing={onSubmit}
      maxLength={GROUP_NAME_MAX_LENGTH}
      returnKeyType="done"
      placeholder={t("groups.groupNamePlaceholder")}
      placeholderTextColor={colors.onSurfaceVariant}
      aria-label={t("a11y.groups.nameField")}
      style={[
        styles.input,
        { color: colors.onSurface, backgroundColor: colors.surfaceContainerHighest },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    height: 48,
    borderRadius: 12,
    paddingHorizontal: 14,
    fontFamily: Fonts.regular,
    fontSize: 16,
  },
});
