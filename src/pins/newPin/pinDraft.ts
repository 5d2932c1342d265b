import type { LatLng } from "@/geo/types";
import { TEMPORARY_PIN_LIFETIME_MS } from "@/store/appStore";
import type { NewPin } from "@/store/types";
import { DEFAULT_ICON } from "@/marks/icons";
import type { GroupChoice } from "@/pins/groups/newGroup";

/** Result of the new-pin sheet, for `addPin`. */
export type PinDraft = NewPin;

export interface PinForm extends GroupChoice {
  name: string;
  category: string | null;
  notes: string;
  temporary: boolean;
}

interface DraftParts {
  form: PinForm;
  position: LatLng;
  defaultName: string;
  photoUri: string | null;
  /** Null if unknown, and for pasted or seeded positions. */
  accuracyM: number | null;
  pressureHpa: number | null;
  now: number;
}

export function buildPinDraft(parts: DraftParts): PinDraft {
  const { form, position, accuracyM, pressureHpa } = parts;
  const notes = form.notes.trim();
  return {
    name: form.name.trim() || parts.defaultName,
    latitude: position.latitude,
    longitude: position.longitude,
    category: form.category ?? DEFAULT_ICON,
    photoUri: parts.photoUri,
    groupId: form.groupId,
    ...(notes ? { notes } : {}),
    ...(accuracyM === null ? {} : { accuracy: accuracyM }),
    ...(pressureHpa === null ? {} : { pressureAtSave: pressureHpa }),
    ...(form.temporary ? { expiresAt: parts.now + TEMPORARY_PIN_LIFETIME_MS } : {}),
  };
}
