import { setDistancePrecision } from "@/geo/format";
import { applyLanguageOverride } from "@/i18n";
import { RALLY_COMPASS_KEY } from "@/pins/filter/pinFilter";
import { setPerfLogEnabled } from "@/platform/perfLog";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";

type Followers = { [Field in keyof StateFields]?: (value: StateFields[Field]) => void };

/**
 * Shows hidden pins and members that the user can't show again: the pin filter opens only with groups or
 * during a rally, and lists the members only during a rally.
 */
function showUnreachable(): void {
  const state = useAppStore.getState();
  if (state.activeRally) return;
  if (state.groups.length === 0) state.showAllCompassGroups();
  else if (state.hiddenCompassGroupIds.includes(RALLY_COMPASS_KEY)) {
    state.toggleCompassGroupHidden(RALLY_COMPASS_KEY);
  }
}

/** Side effects of a changed field, also if another window or the loaded state changed it. */
const FOLLOWERS: Followers = {
  activeRally: showUnreachable,
  devVerboseLogging: setPerfLogEnabled,
  groups: showUnreachable,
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
