import { distanceBetween } from "@/geo/geodesy";
import { TRAIL_JOIN_GAP_MIN_M } from "@/geo/trail/trailConstants";
import { projectOntoTrail, type TrailMatch } from "@/geo/trail/trailMatching";
import type { PathIndex } from "@/geo/trail/trailPath";
import {
  distanceToDestination,
  lookaheadTarget,
  nextFollowingState,
  type TrailEnd,
} from "@/geo/trail/trailProjection";
import type { LatLng } from "@/geo/types";

/** The trail to follow, with the user's choices. */
export interface TrailFollowContext {
  /** At least two. */
  points: readonly LatLng[];
  pathIndex: PathIndex;
  destination: TrailEnd;
  /** Within this distance the user counts as on the trail. */
  enterM: number;
  /** Straight to the destination instead of along the trail. */
  direct: boolean;
  /** The segment saved on an earlier visit. */
  lastIndex: number | null;
}

/** Where the user joins the trail. */
export type JoinPoint = TrailEnd | "middle";

export interface TrailDistances {
  /** To where the arrow meets the trail. */
  join: number;
  /** To the end at which the user would join it. */
  joinEnd: number | null;
  /** Along the trail to the destination. */
  follow: number;
  /** The whole way. */
  dest: number;
}

/** State kept from one position to the next. */
export interface TrailMemory {
  /** The followed trail's points; null before the first position. */
  points: readonly LatLng[] | null;
  match: TrailMatch | null;
  following: boolean;
  /** Following, and not steering straight to the destination. */
  engaged: boolean;
  everFollowed: boolean;
  /** Steps of 5 m, only for somebody who has followed the trail and left it. */
  offTrailM: number | null;
  joinAt: JoinPoint;
  /** A gap lies between the user and the trail. */
  isFar: boolean;
  /** Shown distances, which change only by more than the position's error. */
  held: TrailDistances | null;
}

export const NEW_TRAIL: TrailMemory = {
  points: null,
  match: null,
  following: false,
  engaged: false,
  everFollowed: false,
  offTrailM: null,
  joinAt: "middle",
  isFar: false,
  held: null,
};

interface TrailGuidance {
  memory: TrailMemory;
  /** Where the arrow points. */
  aim: LatLng;
  /** The whole way to the destination. */
  distanceM: number;
  /** What the shown distance leads to: the next end or the nearest point of the trail. */
  leg: { at: JoinPoint; distanceM: number };
}

const LOOKAHEAD_M = 25;
const OFF_TRAIL_STEP_M = 5;
const LEAST_HOLD_M = 3;

function hold(heldM: number | null | undefined, nowM: number, stepM: number): number {
  return heldM != null && Math.abs(nowM - heldM) < stepM ? heldM : nowM;
}

/** Null for an invalid position. */
export function followTrail(
  { points, pathIndex, destination, enterM, direct, lastIndex }: TrailFollowContext,
  memory: TrailMemory,
  user: LatLng,
  accuracyM: number | null,
): TrailGuidance | null {
  const before = memory.points === points ? memory : NEW_TRAIL;
  const match = projectOntoTrail(points, pathIndex, user, {
    destination,
    accuracyM,
    previous: before.match,
    hintIndex: lastIndex,
  });
  if (!match) return null;
  const { crossTrackM, alongM, point } = match;
  const ends = { start: points[0]!, end: points.at(-1)! };

  const following = nextFollowingState(before.following, crossTrackM, enterM);
  const engaged = following && !direct;
  const everFollowed = before.everFollowed || engaged;
  const isOffTrail = everFollowed && !following && !direct;

  const isFar = crossTrackM >= TRAIL_JOIN_GAP_MIN_M;
  const endZoneM = Math.min(enterM, pathIndex.totalM / 3);
  let joinAt: JoinPoint = "middle";
  if (alongM <= endZoneM) joinAt = "start";
  else if (pathIndex.totalM - alongM <= endZoneM) joinAt = "end";
  const isPastEnd =
    joinAt !== "middle" &&
    joinAt !== destination &&
    distanceBetween(user, ends[joinAt]) - crossTrackM > TRAIL_JOIN_GAP_MIN_M;
  // Somebody who walks beside the first metres of the trail isn't sent back to its end.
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

  const stepM = Math.max(LEAST_HOLD_M, accuracyM ?? 0);
  const held: TrailDistances = {
    join: hold(before.held?.join, distanceBetween(user, aim), stepM),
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
    leg = { at: destination, distanceM: held.dest };
  } else if (!isFar) {
    leg = { at: destination, distanceM: held.follow };
  } else if (joinAt !== "middle") {
    leg = { at: joinAt, distanceM: held.joinEnd ?? distanceM };
  } else {
    leg = { at: "middle", distanceM: held.join };
  }

  return {
    memory: {
      points,
      match,
      following,
      engaged,
      everFollowed,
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
