import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink, hapticCategoryPick } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { TextInput } from "@/ui/Text";
import { SmallButton } from "../SmallButton";
import { GroupColorPicker } from "./GroupColorPicker";
import { DEFAULT_GROUP_COLOR, type GroupColorId } from "./groupColors";

export const GROUP_NAME_MAX_LENGTH = 40;

interface Props {
  onCreated: (groupId: string) => void;
  onCancel: () => void;
}

/** The new group exists from then on, whatever becomes of the sheet around the form. */
export function NewGroupForm({ onCreated, onCancel }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const [name, setName] = useState("");
  const [color, setColor] = useState<GroupColorId>(DEFAULT_GROUP_COLOR);
  const isEmpty = name.trim() === "";

  function create() {
    if (isEmpty) return;
    hapticCategoryPick();
    onCreated(useAppStore.getState().addGroup(name, color));
  }

  return (
    <View style={styles.form}>
      <TextInput
        autoFocus
        value={name}
        onChangeText={setName}
        onSubmitEditing={create}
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
      <GroupColorPicker value={color} onChange={setColor} />
      <View style={styles.actions}>
        <SmallButton label={t("groups.createGroup")} onPress={create} disabled={isEmpty} filled />
        <SmallButton
          label={t("common.cancel")}
          onPress={() => {
            hapticActionLink();
            onCancel();
          }}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 14, padding: 12 },
  input: {
    height: 48,
    borderRadius: 12,
    paddingHorizontal: 14,
    fontFamily: Fonts.regular,
    fontSize: 16,
  },
  actions: { flexDirection: "row", gap: 8 },
});
