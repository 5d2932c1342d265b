import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { hapticActionLink, hapticCategoryPick } from "@/theme/haptics";
import { SmallButton } from "@/pins/SmallButton";
import { GroupColorPicker } from "./GroupColorPicker";
import { DEFAULT_GROUP_COLOR, type GroupColorId } from "@/marks/groupColors";
import { GroupNameField } from "./GroupNameField";

interface Props {
  onCreated: (groupId: string) => void;
  onCancel: () => void;
}

/** Creates a group at once, even if the surrounding sheet is cancelled later. */
export function NewGroupForm({ onCreated, onCancel }: Props) {
  const t = useT();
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
      <GroupNameField autoFocus value={name} onChangeText={setName} onSubmit={create} />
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
  actions: { flexDirection: "row", gap: 8 },
});
