/*
 * Asks for the name and colour of a group that doesn't exist yet. The caller holds both, so the
 * draft outlives this component; the create button and the keyboard's done key lead to the same
 * callback.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { SmallButton } from "@/pins/SmallButton";
import { hapticActionLink } from "@/theme/haptics";
import { GroupColorPicker } from "./GroupColorPicker";
import { GroupNameField } from "./GroupNameField";
import type { NewGroup } from "./newGroup";

interface Props {
  group: NewGroup;
  /**
   * Gets the whole group, so an edit of one field has to carry the other along.
   */
  onChange: (group: NewGroup) => void;
  /** Creates the group at once, even if the surrounding sheet is cancelled later. */
  onCreate: () => void;
  onCancel: () => void;
}

/** Name and colour of a new group. */
export function NewGroupForm({ group, onChange, onCreate, onCancel }: Props) {
  const t = useT();
  const { name, color } = group;
  // Spaces alone don't count as a name. This disables the button and also guards the done key,
  // which would otherwise get past the disabled button.
  const isEmpty = name.trim() === "";
  return (
    <View style={styles.form}>
      <GroupNameField
        autoFocus
        value={name}
        onChangeText={(text) => onChange({ name: text, color })}
        onSubmit={() => isEmpty || onCreate()}
      />
      <GroupColorPicker value={color} onChange={(chosen) => onChange({ name, color: chosen })} />
      <View style={styles.actions}>
        <SmallButton label={t("groups.createGroup")} onPress={onCreate} disabled={isEmpty} filled />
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
