/*
 * Edits a group's name and colour in local state and writes both to the store on saving. Closing
 * and deleting are left to the caller, so an editor that is closed without saving discards its
 * changes.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { GroupColorPicker } from "@/pins/groups/GroupColorPicker";
import { GroupNameField } from "@/pins/groups/GroupNameField";
import { SmallButton } from "@/pins/SmallButton";
import { useAppStore } from "@/store/appStore";
import type { PinGroup } from "@/store/types";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";

interface Props {
  group: PinGroup;
  onDone: () => void;
  onDelete: () => void;
}

/** Edits a copy of the group's name and colour until it is saved. */
export function GroupEditor({ group, onDone, onDelete }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // The group is read on mounting only; a later change of the prop doesn't replace what is being
  // edited.
  const [name, setName] = useState(group.name);
  const [color, setColor] = useState(group.color);
  const isEmpty = name.trim() === "";

  function save() {
    // Needed besides the disabled button, because the keyboard's done key calls save directly.
    if (isEmpty) return;
    hapticTabSwitch();
    // Read at the time of the press, so the editor needn't subscribe to the store.
    const { renameGroup, setGroupColor } = useAppStore.getState();
    renameGroup(group.id, name.trim());
    setGroupColor(group.id, color);
    // Comes last, since it may unmount the editor.
    onDone();
  }

  return (
    <View style={styles.editor}>
      <GroupNameField value={name} onChangeText={setName} onSubmit={save} />
      <GroupColorPicker value={color} onChange={setColor} />
      <View style={styles.actions}>
        <View style={styles.save}>
          <SmallButton filled label={t("groups.save")} disabled={isEmpty} onPress={save} />
        </View>
        <OutlinedButton
          height={44}
          color={colors.error}
          label={t("common.delete")}
          accessibilityLabel={t("groups.deleteGroup")}
          onPress={onDelete}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { gap: 16, padding: 16 },
  actions: { flexDirection: "row", gap: 8 },
  save: { flex: 1 },
});
