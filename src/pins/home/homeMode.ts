import type { StateFields } from "@/store/fields";
import type { Pin } from "@/store/types";

/** Which list the home tab shows: the pins, the trails of those that have one, or a rally's people. */
export type HomeMode = "navigate" | "trails" | "rally";

type Listed = Pick<StateFields, "pins" | "trails" | "trailsTab">;

/** Who wants a list of trails gets it with the first trail. */
export function offersTrails({ pins, trails, trailsTab }: Listed): boolean {
  return trailsTab && pins.some(({ id }) => trails[id] !== undefined);
}

/** Each pin stands in one of the lists only, and in the one that there is. */
export function pinsOfMode(listed: Listed, mode: HomeMode): readonly Pin[] {
  if (!offersTrails(listed)) return listed.pins;
  const { pins, trails } = listed;
  return pins.filter(({ id }) => (trails[id] !== undefined) === (mode === "trails"));
}
