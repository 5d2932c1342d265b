/*
 * Filters a partial state change: pins with impossible coordinates are repaired or dropped, and
 * invalid trail and recording points are cut out. `placesOnly` hands each touched field to its
 * helper; the current state supplies earlier positions and tells which trails are new. Fields
 * without invalid positions keep their identity.
 */
import type { StateFields } from "./fields";
import { isPlace, usablePoints } from "./places";
import { hasUnparsedPoints } from "./saving/storedTrail";
import type { Pin } from "./types";

const hasValidPosition = (pin: Pin): boolean => isPlace(pin);

/** A pin with an invalid position keeps its earlier one; a new pin is rejected. */
function possiblePins<P extends Pin>(pins: P[], before: readonly Pin[]): P[] {
  if (pins.every(hasValidPosition)) return pins;
  return pins.flatMap((pin) => {
    if (hasValidPosition(pin)) return [pin];
    // `before` holds active and trashed pins, so a pin that moves between the two lists still
    // finds its position. Other edits to the pin stay.
    const earlier = before.find(({ id }) => id === pin.id);
    return earlier ? [{ ...pin, latitude: earlier.latitude, longitude: earlier.longitude }] : [];
  });
}

function possibleTrails(
  trails: StateFields["trails"],
  before: StateFields["trails"],
): StateFields["trails"] {
  const changed = Object.values(trails).filter(
    // Stored points are checked when they are parsed.
    (trail) => before[trail.pinId] !== trail && !hasUnparsedPoints(trail),
  );
  // `usablePoints` returns the same list if it drops nothing, so a different list marks a trail
  // with invalid points.
  const bent = changed.filter(({ points }) => usablePoints(points) !== points);
  if (bent.length === 0) return trails;
  const next = { ...trails };
  for (const trail of bent) {
    const points = usablePoints(trail.points);
    // Three points of which two are invalid leave one, and the trail is removed; the one in
    // `before` isn't brought back.
    if (points.length >= 2) next[trail.pinId] = { ...trail, points };
    else delete next[trail.pinId];
  }
  return next;
}

/** Removes invalid positions from a change before it is applied. */
export function placesOnly<P extends Partial<StateFields>>(change: P, state: StateFields): P {
  const { pins, trashedPins, trails, recordingPoints } = change;
  const isTouched = pins ?? trashedPins ?? trails ?? recordingPoints;
  if (!isTouched || change === (state as Partial<StateFields>)) return change;
  const known = [...state.pins, ...state.trashedPins];
  return {
    ...change,
    ...(pins && { pins: possiblePins(pins, known) }),
    ...(trashedPins && { trashedPins: possiblePins(trashedPins, known) }),
    ...(trails && { trails: possibleTrails(trails, state.trails) }),
    ...(recordingPoints && { recordingPoints: usablePoints(recordingPoints) }),
  };
}
