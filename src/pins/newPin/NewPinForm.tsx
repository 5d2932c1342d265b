import isEqual from "fast-deep-equal";
import { useRef, useState } from "react";
import { Keyboard, StyleSheet, View } from "react-native";
import { isRough } from "@/geo/accuracy";
import { useT } from "@/i18n";
import { useLatest } from "@/lib/useLatest";
import { whyNoLocation } from "@/location/locationErrors";
import { DEFAULT_ICON } from "@/marks/icons";
import { announceSaved } from "@/pins/announceSaved";
import { PinFormSections } from "@/pins/form/PinFormSections";
import { PinNameField } from "@/pins/form/PinNameField";
import { GroupSelectRow } from "@/pins/groups/GroupSelectRow";
import { createNewGroup } from "@/pins/groups/newGroup";
import { useAppStore } from "@/store/appStore";
import { persistPickedPhoto } from "@/store/photos";
import { isPlace } from "@/store/places";
import type { PendingPinSeed, SharedUserLocation } from "@/store/types";
import { hapticTabSwitch } from "@/theme/haptics";
import { useUnits } from "@/ui/useUnits";
import { LocationRow } from "./LocationRow";
import { buildPinDraft, type PinDraft, type PinForm } from "./pinDraft";
import { readPinPressure } from "./readPressureSoon";
import { SaveButton } from "./SaveButton";
import { saveState } from "./saveState";
import type { UnsavedForm } from "./unsavedPin";
import { useFixedPosition } from "./useFixedPosition";
import { usePinFix } from "./usePinFix";
import { useUnsavedPin } from "./useUnsavedPin";

/** After a longer absence, the form keeps the place where the user left the app. */
const SOON_MS = 120_000;

interface Props {
  /** False during the closing animation, when the position watch is off. */
  open: boolean;
  seed: PendingPinSeed | null;
  userLocation: SharedUserLocation | null;
  onSave: (draft: PinDraft, outcome: { photoLost: boolean }) => void;
  onCancel: () => void;
}

export function NewPinForm({ open, seed, userLocation, onSave, onCancel }: Props) {
  const t = useT();
  const trail = seed?.trailPoints ?? null;
  const defaultName = t(trail ? "trail.newTrailPin" : "home.defaultPinName");
  const [opened] = useState<PinForm>({
    name: seed?.name ?? "",
    category: trail ? "route" : DEFAULT_ICON,
    groupId: null,
    newGroup: null,
    notes: "",
    temporary: false,
  });
  const [form, setForm] = useState<PinForm>({ ...opened, ...seed?.form });
  const [photo, setPhoto] = useState(seed?.photoUri ?? null);
  const change = (part: Partial<PinForm>) => setForm((before) => ({ ...before, ...part }));

  const seededPlace = isPlace(seed) ? seed : null;
  const fixed = useFixedPosition(seededPlace, userLocation);
  // No position watch for a seeded place, until it is cleared.
  const [measures, setMeasures] = useState(seededPlace === null);
  const fix = usePinFix(open && measures);

  const locationError = useAppStore(whyNoLocation);

  const save = saveState(
    {
      fixedPosition: fixed.position !== null,
      hasTrail: trail !== null,
      hasPosition: fix.hasPosition,
      // An approximate position can be saved, too.
      denied: locationError !== null && locationError !== "coarse",
      acquiring: fix.acquiring,
      relaxed: fix.relaxed,
      accuracyM: fix.accuracyM,
      unitSystem: useUnits().system,
    },
    t,
  );

  const readPosition = () =>
    fixed.position
      ? { position: fixed.position, accuracyM: fixed.position.accuracy ?? null }
      : fix.read();

  const { name, ...others } = form;
  const unsaved = { name, trailPoints: trail ?? undefined, photoUri: photo, form: others };
  const isChanged =
    // A drawn trail and a restored form are stored nowhere else.
    trail !== null ||
    seed?.form !== undefined ||
    photo !== null ||
    fixed.position !== seededPlace ||
    !isEqual(form, opened);
  /** The form with the latest position. Before "Save" is enabled, a rough one is left out, since it may be old. */
  function withPlace(): UnsavedForm {
    const found = save.enabled || !isRough(fix.accuracyM) ? readPosition() : null;
    return {
      ...unsaved,
      latitude: found?.position.latitude,
      longitude: found?.position.longitude,
      accuracy: found?.accuracyM ?? undefined,
      pressureAtSave: fixed.position?.pressureAtSave,
    };
  }
  const { takePhoto, loadedPhoto, isPhotoLoading } = useUnsavedPin(
    open && isChanged ? withPlace : null,
    (stored) => {
      // The user may be elsewhere by now.
      if (isPlace(stored) && Date.now() - stored.leftAt > SOON_MS) fixed.set(stored);
    },
  );

  const openCamera = () =>
    takePhoto(async () => {
      // If the system ends the app behind the camera, the form returns with its position, or measures a new one if "Save"
      // wasn't enabled.
      const left: UnsavedForm = save.enabled ? withPlace() : unsaved;
      const pressureHpa = isPlace(left) ? await readPinPressure(fixed.position) : null;
      return { ...left, pressureAtSave: pressureHpa ?? undefined };
    });

  const latest = useLatest({ form, photo });
  const saving = useRef(false);
  async function submit() {
    const found = readPosition();
    if (!save.enabled || !found || saving.current) return;
    // Ignore further presses while the photo is loaded and copied.
    saving.current = true;
    hapticTabSwitch();
    Keyboard.dismiss();
    fix.stop();
    const pressure = readPinPressure(fixed.position);
    const loaded = await loadedPhoto();
    // The form may have changed while the photo was loading.
    const { form: edited, photo: shown } = latest.current;
    const picked = loaded ?? shown;
    const photoUri = picked && (await persistPickedPhoto(picked).catch(() => null));
    const draft = buildPinDraft({
      form: createNewGroup(edited),
      ...found,
      defaultName,
      photoUri,
      pressureHpa: await pressure,
      now: Date.now(),
    });
    onSave(draft, { photoLost: picked !== null && photoUri === null });
    // The form is stored again if the app goes to the background while the pin is being saved.
    useAppStore.getState().setUnsavedPin(null);
    void announceSaved(draft.name);
  }

  return (
    <PinFormSections
      title={t(trail ? "home.newTrail" : "home.newLocation")}
      form={form}
      onChange={change}
      photo={photo}
      onPhoto={setPhoto}
      openCamera={openCamera}
      save={<SaveButton save={save} isBusy={isPhotoLoading} onSave={submit} />}
      onCancel={onCancel}
    >
      <View style={styles.details}>
        <PinNameField
          value={form.name}
          onChangeText={(name) => change({ name })}
          placeholder={defaultName}
        />
        <GroupSelectRow form={form} onChange={change} />
        <LocationRow
          trail={trail}
          fixed={fixed}
          onClear={() => {
            setMeasures(true);
            fixed.clear();
          }}
          fix={fix}
          locationError={locationError}
        />
      </View>
    </PinFormSections>
  );
}

const styles = StyleSheet.create({ details: { gap: 12 } });
