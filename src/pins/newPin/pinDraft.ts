/*
 * Turns the state of the new-pin form and the measured values into the object that is saved as a
 * pin. It reads no clock, sensor or store itself: the caller passes everything in, including the
 * current time. Values that are unknown or empty are left out of the result instead of being
 * stored as null or as blank text.
 */
import type { LatLng } from "@/geo/types";
import { DEFAULT_ICON } from "@/marks/icons";
import { TEMPORARY_PIN_LIFETIME_MS } from "@/store/appStore";
import type { NewPin, UnsavedPin } from "@/store/types";

/** Result of the new-pin sheet, for `addPin`. */
export type PinDraft = NewPin;

/** Fields of the form for a new pin. */
export type PinForm = UnsavedPin["form"] & { name: string };

/**
 * The tests for null keep a measured 0, which a truthiness test would drop.
 */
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
  const { position, accuracyM, pressureHpa } = parts;
  // Takes out the fields that need converting and newGroup, which the draft doesn't carry.
  // Whatever remains, such as groupId, is copied unchanged, so a field added to the form also ends
  // up in the draft.
  const { name, category, notes, newGroup: _, temporary, ...fields } = parts.form;
  const trimmedNotes = notes.trim();
  return {
    name: name.trim() || parts.defaultName,
    latitude: position.latitude,
    longitude: position.longitude,
    category: category ?? DEFAULT_ICON,
    photoUri: parts.photoUri,
    ...fields,
    ...(trimmedNotes ? { notes: trimmedNotes } : {}),
    ...(accuracyM === null ? {} : { accuracy: accuracyM }),
    ...(pressureHpa === null ? {} : { pressureAtSave: pressureHpa }),
    ...(temporary ? { expiresAt: parts.now + TEMPORARY_PIN_LIFETIME_MS } : {}),
  };
}
