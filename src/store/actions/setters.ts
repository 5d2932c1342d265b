/*
 * Generates a setter at run time for each store field that is not listed in OWN_ACTIONS, and
 * describes the same setters in a mapped type. Both sides derive their names from the field names,
 * so a field needs no code of its own here.
 */
import { FIELD_NAMES, type FieldName, type StateFields } from "@/store/fields";
import type { SetState } from "./types";

/** Fields that change only through actions of their own. */
const OWN_ACTIONS = [
  "hasCompletedOnboarding",
  "hiddenCompassGroupIds",
  "geocacheSearch",
  "pins",
  "trashedPins",
  "groups",
  "pendingAltitudePinIds",
  "trails",
  "trailNav",
  "recordingPoints",
  "recordingAutoCreatedPin",
  "recordingOriginProvisional",
  "recordingWeakSignalAck",
  "guesses",
  "lifetimeCountryRounds",
  "redrawsDay",
  "redrawsUsed",
  "trophies",
  "trophyToasts",
  "rallyBoostUntil",
  "rallyBoostRequesters",
  "backupProfileName",
  "backupProfilePhoto",
  "backupAccount",
  "backupQueue",
  "activeNavigationTarget",
  "navigatedPinId",
  "gpsActivityTick",
  "storageFails",
  "storageLost",
] as const satisfies FieldName[];

/** Set often by screens. An equal value is ignored, so that it causes no render and no write. */
const SKIP_EQUAL: ReadonlySet<FieldName> = new Set<FieldName>([
  "lastTab",
  "locationLockFailed",
  "speedReadoutActive",
  "mapViewActive",
  "liveTrailActive",
  "mapTabActive",
]);

/**
 * Adding a field to OWN_ACTIONS removes its setter from the type as well as from the generated
 * object.
 */
type PlainField = Exclude<FieldName, (typeof OWN_ACTIONS)[number]>;

export type Setters = {
  [K in PlainField as `set${Capitalize<K>}`]: (value: StateFields[K]) => void;
};

export function plainSetters(set: SetState): Setters {
  const own: ReadonlySet<FieldName> = new Set<FieldName>(OWN_ACTIONS);
  const setters = FIELD_NAMES.filter((name) => !own.has(name)).map((name) => {
    // A field outside SKIP_EQUAL is passed on even if its value is the same.
    const setter = (value: unknown) =>
      set((state) =>
        SKIP_EQUAL.has(name) && Object.is(state[name], value) ? state : { [name]: value },
      );
    // Matches Capitalize in the type: lastTab gives setLastTab.
    return [`set${name.charAt(0).toUpperCase()}${name.slice(1)}`, setter];
  });
  // Object.fromEntries loses the link between a name and its value type, so the cast restores it
  // unchecked.
  return Object.fromEntries(setters) as Setters;
}
