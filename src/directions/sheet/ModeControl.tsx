/*
 * Draws one segment per travel mode from the shared loading states, and reports the user's choice
 * to the parent, which holds the selected mode.
 */
import type { DirectionsState } from "@/directions/loader";
import { TRAVEL_MODES } from "@/directions/service/types";
import { formatDurationSeconds } from "@/geo/format";
import type { TravelMode } from "@/geo/types";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { useM3Colors } from "@/theme/ThemeContext";
import { SegmentedControl } from "@/ui/choice/SegmentedControl";

/**
 * `as const` keeps the names as literal types, so a misspelled icon doesn't compile.
 */
const ICONS = { walking: "person-walking", cycling: "person-biking", driving: "car" } as const;

interface Props {
  states: DirectionsState;
  mode: TravelMode;
  onChange: (mode: TravelMode) => void;
}

/** Choice of the travel mode, with the travel time of each loaded route. */
export function ModeControl({ states, mode, onChange }: Props) {
  const t = useT();
  const { surfaceContainerHighest } = useM3Colors();
  return (
    <SegmentedControl
      value={mode}
      onChange={onChange}
      trackColor={surfaceContainerHighest}
      announceSelected
      segments={TRAVEL_MODES.map((value) => {
        const state = states[value];
        // Empty while a route is loading or has failed, so the segment shows just its icon.
        const label =
          state.status === "loaded" ? formatDurationSeconds(state.route.durationS, t) : "";
        // The icon has no text, so the mode's name is given to screen readers, before the travel
        // time.
        const name = t(`directions.${value}`);
        return {
          value,
          icon: ICONS[value],
          label,
          a11yLabel: listed([name, label]),
        };
      })}
    />
  );
}
