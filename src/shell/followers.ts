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
  const stops = (Object.keys(FOLLOWERS) as (keyof StateFields)[]).map((field) =>
    useAppStore.subscribe((state) => state[field], FOLLOWERS[field] as (value: unknown) => void, {
      fireImmediately: true,
    }),
  );
  return () => {
    for (const stop of stops) stop();
  };
}
