import type { StateFields } from "@/store/fields";
import type { Pin } from "@/store/types";

/** List of the home tab: pins, pins with trails, or rally members. */
export type HomeMode = "navigate" | "trails" | "rally";

type Listed = Pick<StateFields, "pins" | "trails" | "trailsTab">;

/** The trails list is offered once there is a trail and its setting is on. */
export function offersTrails({ pins, trails, trailsTab }: Listed): boolean {
  return trailsTab && pins.some(({ id }) => Object.hasOwn(trails, id));
}

/** Pins with a trail are in the trails list if it is offered, else in the pin list. */
export function pinsOfMode(listed: Listed, mode: HomeMode): readonly Pin[] {
  if (!offersTrails(listed)) return listed.pins;
  const { pins, trails } = listed;
  return pins.filter(({ id }) => Object.hasOwn(trails, id) === (mode === "trails"));
}
