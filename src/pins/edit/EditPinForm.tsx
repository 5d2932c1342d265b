import isEqual from "fast-deep-equal";
import { useRef, useState } from "react";
import { Keyboard, StyleSheet, useWindowDimensions, View } from "react-native";
import { useT } from "@/i18n";
import { useLatest } from "@/lib/useLatest";
import { resolveIconId } from "@/marks/icons";
import { announceSaved } from "@/pins/announceSaved";
import { PinFormSections } from "@/pins/form/PinFormSections";
import { createNewGroup } from "@/pins/groups/newGroup";
import { useUnsavedPin } from "@/pins/newPin/useUnsavedPin";
import { PhotoViewerModal } from "@/pins/photo/PhotoViewerModal";
import { PinMap } from "@/pins/PinMap";
import { temporaryCaption } from "@/pins/sheet/captions";
import { useAppStore } from "@/store/appStore";
import type { PendingPinSeed, Pin, Trail } from "@/store/types";
import { Button } from "@/ui/buttons/Button";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { useMinuteClock } from "@/ui/useClock";
import { EditDetails } from "./EditDetails";
import { type EditForm, restoreEdits, toEditForm } from "./editForm";
import { prepareEdit, type SavedEdit } from "./saveEdit";

interface Props {
  pin: Pin;
  trail: Trail | null;
  /** False during the closing animation. */
  open: boolean;
  /** Unsaved changes, if the process ended while the form was open. */
  unsaved?: PendingPinSeed;
  /** Called with what to write to the pin. The sheet may show another pin by then. */
  onSave: (saved: SavedEdit) => void;
  onCancel: () => void;
  /** Absent while the pin can't be deleted. */
  onDelete?: () => void;
}

/**
 * Edits a copy of the pin's fields, so that later changes to the pin don't overwrite what was
 * typed.
 */
export function EditPinForm({ pin, trail, open, unsaved, onSave, onCancel, onDelete }: Props) {
  const t = useT();
  const now = useMinuteClock(true);
  const isLow = isLowWindow(useWindowDimensions());
  const [opened] = useState<EditForm>(() => toEditForm(pin, useAppStore.getState().groups));
  const [form, setForm] = useState(unsaved ? restoreEdits(opened, unsaved) : opened);
  const [viewed, setViewed] = useState<string | null>(null);
  const change = (part: Partial<EditForm>) => setForm((before) => ({ ...before, ...part }));

  const { name, photoUri, ...others } = form;
  const edits = { pinId: pin.id, name, photoUri, form: others };
  const { takePhoto, loadedPhoto, isPhotoLoading } = useUnsavedPin(
    open && !isEqual(form, opened) ? () => edits : null,
  );

  const latest = useLatest(form);
  const saving = useRef(false);
  async function save() {
    if (saving.current) return;
    saving.current = true;
    Keyboard.dismiss();
    const loaded = await loadedPhoto();
    // The form may have changed while the photo was loading.
    const edited = { ...createNewGroup(latest.current), ...(loaded && { photoUri: loaded }) };
    const iconLabel = t(`icons.labels.${resolveIconId(edited.category)}`);
    const saved = await prepareEdit(pin.id, opened, edited, iconLabel);
    if (!saved) return;
    onSave(saved);
    // The form is stored again if the app goes to the background while the pin is being saved.
    useAppStore.getState().setUnsavedPin(null);
    void announceSaved(saved.patch.name);
  }

  return (
    <View>
      <PinFormSections
        title={t(trail ? "home.editTrail" : "home.editLocation")}
        temporaryCaption={
          pin.expiresAt === undefined ? undefined : temporaryCaption(pin.expiresAt, now, t)
        }
        form={form}
        onChange={change}
        photo={form.photoUri}
        onPhoto={(uri) => change({ photoUri: uri })}
        openCamera={() => takePhoto(() => edits)}
        onViewPhoto={setViewed}
        map={<PinMap pin={pin} pinCategory={form.category} hasHeights />}
        save={<Button title={t("home.save")} onPress={save} loading={isPhotoLoading} />}
        onCancel={onCancel}
      >
        <EditDetails pin={pin} trail={trail} form={form} onChange={change} />
      </PinFormSections>
      {onDelete && (
        <OutlinedButton
          label={t("home.moveToTrash")}
          onPress={onDelete}
          style={isLow && styles.belowSave}
        />
      )}
      <PhotoViewerModal uri={viewed} onClose={() => setViewed(null)} />
    </View>
  );
}

const styles = StyleSheet.create({
  // In landscape, "Cancel" isn't between the section and this button.
  belowSave: { marginTop: 16 },
});
