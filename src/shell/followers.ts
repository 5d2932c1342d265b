import { setDistancePrecision } from "@/geo/format";
import { applyLanguageOverride } from "@/i18n";
import { setPerfLogEnabled } from "@/platform/perfLog";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";

type Followers = { [Field in keyof StateFields]?: (value: StateFields[Field]) => void };

/** What else follows when a field changes, whoever changed it: a person here, the stored state, another window. */
const FOLLOWERS: Followers = {
  devVerboseLogging: setPerfLogEnabled,
  languageOverride: applyLanguageOverride,
  preciseDistance: setDistancePrecision,
};

/** Tells each its field's value, now and at every change, until it is stopped. */
export function followFields(): () => void {
  function tell<Field extends keyof StateFields>(
    field: Field,
    state: StateFields,
    previous?: StateFields,
  ) {
    if (!previous || !Object.is(state[field], previous[field])) FOLLOWERS[field]?.(state[field]);
  }
  const fields = Object.keys(FOLLOWERS) as (keyof StateFields)[];
  for (const field of fields) tell(field, useAppStore.getState());
  return useAppStore.subscribe((state, previous) => {
    for (const field of fields) tell(field, state, previous);
  });
}
