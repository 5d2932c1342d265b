/*
 * Lays out the details of the edit form: the name beside the favourite heart, then the group, the
 * pin's facts and its links. It keeps no state of its own. Edits go up through onChange and come
 * back in form, while the facts and links read the saved pin and so don't reflect unsaved edits.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { PinNameField } from "@/pins/form/PinNameField";
import { GroupSelectRow } from "@/pins/groups/GroupSelectRow";
import type { Pin, Trail } from "@/store/types";
import type { EditForm } from "./editForm";
import { FavoriteHeart } from "./FavoriteHeart";
import { PinFacts } from "./PinFacts";
import { PinLinks } from "./PinLinks";

interface Props {
  pin: Pin;
  trail: Trail | null;
  form: EditForm;
  /**
   * Takes only the changed fields; EditPinForm merges them, so { favorite: true } leaves the typed
   * name alone.
   */
  onChange: (part: Partial<EditForm>) => void;
}

export function EditDetails({ pin, trail, form, onChange }: Props) {
  const t = useT();
  return (
    <View style={styles.section}>
      <View style={styles.nameRow}>
        <View style={styles.name}>
          <PinNameField
            value={form.name}
            onChangeText={(name) => onChange({ name })}
            placeholder={t("home.nameFieldPlaceholder")}
          />
        </View>
        <FavoriteHeart
          value={form.favorite}
          onValueChange={(favorite) => onChange({ favorite })}
          size={52}
        />
      </View>
      <GroupSelectRow form={form} onChange={onChange} />
      <PinFacts pin={pin} />
      <PinLinks pin={pin} trail={trail} />
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12 },
  nameRow: { flexDirection: "row", alignItems: "flex-start", gap: 10 },
  name: { flex: 1 },
});
