/*
 * Input for a group's name, shared by the form for a new group and the editor of an existing one.
 * The caller holds the text.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { GROUP_NAME_MAX_LENGTH } from "@/store/textLimits";
import { FormInput } from "@/ui/text/FormInput";

interface Props {
  value: string;
  onChangeText: (text: string) => void;
  /**
   * Called by the keyboard's done key, also for a blank name, so the caller has to check the name
   * itself.
   */
  onSubmit: () => void;
  autoFocus?: boolean;
}

export function GroupNameField({ value, onChangeText, onSubmit, autoFocus }: Props) {
  const t = useT();
  return (
    <FormInput
      autoFocus={autoFocus}
      value={value}
      onChangeText={onChangeText}
      onSubmitEditing={onSubmit}
      maxLength={GROUP_NAME_MAX_LENGTH}
      returnKeyType="done"
      placeholder={t("groups.groupNamePlaceholder")}
      aria-label={t("a11y.groups.nameField")}
      style={styles.input}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    height: 48,
    borderRadius: 12,
    paddingHorizontal: 14,
  },
});
