import isEqual from "fast-deep-equal";
import { isRough } from "@/geo/accuracy";
import { distanceBetween } from "@/geo/geodesy";
import { TRAIL_JOIN_GAP_MIN_M } from "@/geo/trail/trailConstants";
import { preferOwnLeg, projectOntoTrail, type TrailMatch } from "@/geo/trail/trailMatching";
import type { PathIndex } from "@/geo/trail/trailPath";
import {
  distanceToDestination,
  FOLLOW_EXIT_MULTIPLIER,
  lookaheadTarget,
  nextFollowingState,
  type TrailEnd,
} from "@/geo/trail/trailProjection";
import type { LatLng } from "@/geo/types";

/** The trail to follow, and the user's choices for it. */
export interface TrailFollowContext {
  /** At least two points. */
  points: readonly LatLng[];
  pathIndex: PathIndex;
  destination: TrailEnd;
  /** Within this distance the user counts as on the trail. */
  enterM: number;
  /** The arrow points straight to the destination instead of along the trail. */
  direct: boolean;
  /** Index of the segment that was saved on an earlier visit. */
  lastIndex: number | null;
}

/** The part of the trail where the user would join it. */
export type JoinPoint = TrailEnd | "middle";

/** Distances in metres. */
export interface TrailDistances {
  /** To the nearest point of the trail. */
  join: number;
  /** To the end at which the user would join the trail; null in its middle. */
  joinEnd: number | null;
  /** Along the trail, from the point nearest to the user to the destination. */
  follow: number;
  /** To the trail and along it to the destination. */
  dest: number;
}

/** State that is kept from one update to the next. */
export interface TrailMemory {
  /** Points of the followed trail; null before the first position. */
  points: readonly LatLng[] | null;
  destination: TrailEnd | null;
  match: TrailMatch | null;
  /** The user is on the trail. */
  following: boolean;
  /** Following, without direct guidance to the destination. */
  engaged: boolean;
  everFollowed: boolean;
  /** The user was more than 100 m away from the trail before ever following it. */
  isElsewhere: boolean;
  /** Distance to the trail in steps of 5 m; null unless the user has followed it and left it. */
  offTrailM: number | null;
  joinAt: JoinPoint;
  /** The user is at least 10 m away from the trail, and farther than the position's error can explain. */
  isFar: boolean;
  /** The shown distances. They change only by more than the error of the position. */
  held: TrailDistances | null;
}

export const INITIAL_TRAIL_MEMORY: TrailMemory = {
  points: null,
  destination: null,
  match: null,
  following: false,
  engaged: false,
  everFollowed: false,
  isElsewhere: false,
  offTrailM: null,
  joinAt: "middle",
  isFar: false,
  held: null,
};

interface TrailGuidance {
  memory: TrailMemory;
  /** The point that the arrow shows. */
  aim: LatLng;
  /** To the trail and along it to the destination. */
  distanceM: number;
  /** The displayed distance, and the point of the trail whose direction the readout names. */
  leg: { at: JoinPoint; distanceM: number; point: LatLng };
}

const LOOKAHEAD_M = 25;
const OFF_TRAIL_STEP_M = 5;
const MIN_HOLD_M = 3;

/** The held distance until it changes by at least `stepM`. */
function hold(heldM: number | null | undefined, nowM: number, stepM: number): number {
  return heldM != null && Math.abs(nowM - heldM) < stepM ? heldM : nowM;
}

/** Guides the user along a trail. Null for an invalid position. */
export function followTrail(
  { points, pathIndex, destination, enterM, direct, lastIndex }: TrailFollowContext,
  memory: TrailMemory,
  user: LatLng,
  accuracyM: number | null,
): TrailGuidance | null {
  const before = memory.points === points ? memory : INITIAL_TRAIL_MEMORY;
  // A user who chooses the other end stays where they are, also where a round trail starts and ends.
  const hasTurned = before.destination !== destination;
  const previous = before.match && hasTurned ? preferOwnLeg(before.match) : before.match;
  const ends = { start: points[0]!, end: points.at(-1)! };
  // At the first point of a trail or route, all of it is still ahead. An earlier match, from home or from another walk,
  // may be on a later part that leads past the same place.
  const isSettingOut =
    destination === "end" && !before.everFollowed && distanceBetween(user, ends.start) <= enterM;
  const match = projectOntoTrail(points, pathIndex, user, {
    destination,
    // With undefined, `projectOntoTrail` would prefer segments near `lastIndex`, up to 100 m away.
    accuracyM: accuracyM ?? 0,
    previous: isSettingOut ? null : previous,
    hintIndex: isSettingOut ? 0 : lastIndex,
  });
  if (!match) return null;
  const { crossTrackM, alongM, point } = match;

  // A position closer to the trail than its accuracy doesn't prove that the user has left the trail.
  const exitM = Math.max(enterM * FOLLOW_EXIT_MULTIPLIER, accuracyM ?? 0);
  const following = nextFollowingState(before.following, crossTrackM, enterM, exitM);
  const engaged = following && !direct;
  // A rough position proves nothing: it always lies on the route that starts there.
  const isKnown = !isRough(accuracyM);
  const everFollowed = before.everFollowed || (engaged && isKnown && crossTrackM <= enterM);
  const isElsewhere = !everFollowed && (before.isElsewhere || (isKnown && crossTrackM > 100));
  const isOffTrail = everFollowed && !following && !direct;

  // About a third of all positions are farther off than their reported error, so a user on the trail can seem to be
  // beside it. The way back to the trail appears beyond twice the error, and disappears within the error.
  const errorM = (accuracyM ?? 0) * (before.isFar ? 1 : 2);
  const isFar = crossTrackM >= Math.max(TRAIL_JOIN_GAP_MIN_M, errorM);
  const endZoneM = Math.min(enterM, pathIndex.totalM / 3);
  let joinAt: JoinPoint = "middle";
  if (alongM <= endZoneM) joinAt = "start";
  else if (pathIndex.totalM - alongM <= endZoneM) joinAt = "end";
  const isPastEnd =
    joinAt !== "middle" &&
    joinAt !== destination &&
    distanceBetween(user, ends[joinAt]) - crossTrackM > TRAIL_JOIN_GAP_MIN_M;
  // A user beside the first metres of the trail joins it there instead of going back to its end.
  if (isFar && isPastEnd) joinAt = "middle";

  const followM = destination === "end" ? pathIndex.totalM - alongM : alongM;
  const isNearEnd = followM <= LOOKAHEAD_M;
  let aim = ends[destination];
  if (!direct && !isNearEnd && isFar && joinAt !== "middle" && joinAt !== destination) {
    aim = ends[joinAt];
  } else if (!direct && !isNearEnd) {
    const ahead = lookaheadTarget(points, pathIndex, match, destination, LOOKAHEAD_M);
    aim = engaged && ahead ? ahead : point;
  }
  const distanceM =
    direct || isNearEnd
      ? distanceBetween(user, ends[destination])
      : distanceToDestination(pathIndex, match, destination);

  const stepM = Math.max(MIN_HOLD_M, accuracyM ?? 0);
  const held: TrailDistances = {
    join: hold(before.isFar ? before.held?.join : null, crossTrackM, stepM),
    joinEnd:
      joinAt === "middle"
        ? null
        : hold(
            before.joinAt === joinAt ? before.held?.joinEnd : null,
            distanceBetween(user, ends[joinAt]),
            stepM,
          ),
    follow: hold(before.held?.follow, followM, stepM),
    dest: hold(before.held?.dest, distanceM, stepM),
  };

  let leg: TrailGuidance["leg"];
  if (direct || joinAt === destination) {
    leg = { at: destination, distanceM: held.dest, point: aim };
  } else if (!isFar) {
    leg = { at: destination, distanceM: held.follow, point: aim };
  } else if (joinAt !== "middle") {
    leg = { at: joinAt, distanceM: held.joinEnd ?? distanceM, point: ends[joinAt] };
  } else {
    leg = { at: "middle", distanceM: held.join, point };
  }

  return {
    memory: {
      points,
      destination,
      // The same record while the user rests, since maps render again with each new one.
      match: isEqual(match, before.match) ? before.match : match,
      following,
      engaged,
      everFollowed,
      isElsewhere,
      offTrailM: isOffTrail ? Math.round(crossTrackM / OFF_TRAIL_STEP_M) * OFF_TRAIL_STEP_M : null,
      joinAt,
      isFar,
      held,
    },
    aim,
    distanceM,
    leg,
  };
}
