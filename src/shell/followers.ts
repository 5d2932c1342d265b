import { setDistancePrecision } from "@/geo/format";
import { applyLanguageOverride } from "@/i18n";
import { setPerfLogEnabled } from "@/platform/perfLog";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";

type Followers = { [Field in keyof StateFields]?: (value: StateFields[Field]) => void };

/** Side effects of a changed field, also if another window or the loaded state changed it. */
const FOLLOWERS: Followers = {
  devVerboseLogging: setPerfLogEnabled,
  languageOverride: applyLanguageOverride,
  preciseDistance: setDistancePrecision,
};

/** Runs each side effect with the current value, and again whenever the field changes. */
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
