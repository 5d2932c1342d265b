import type { TrailEnd } from "@/geo/trailProjection";
import type { Translate } from "@/i18n";
import type { TrailStatus } from "./guidanceState";
import type { JoinPoint } from "./trailFollowing";

/** One line of the directions under the target's name. */
interface TrailStep {
  key: "dest" | "follow" | "rejoin";
  /** The part of the trail that the step leads to. */
  at: JoinPoint;
  text: string;
  /** Metres; null where the step has none. */
  distanceM: number | null;
}

const GO_TO = { start: "navigate.stepNavigateToStart", end: "navigate.stepNavigateToEnd" } as const;
const GOING_TO = { start: "navigate.navigatingToStart", end: "navigate.navigatingToEnd" } as const;
const FOLLOW_TO = {
  start: "navigate.stepFollowToStart",
  end: "navigate.stepFollowToEnd",
} as const;

export function buildTrailSteps(
  { joinAt, isFar, join, joinEnd, follow, dest }: TrailStatus,
  destination: TrailEnd,
  direct: boolean,
  t: Translate,
): TrailStep[] {
  if (direct) {
    return [{ key: "dest", at: destination, text: t(GOING_TO[destination]), distanceM: dest }];
  }
  if (joinAt === destination) {
    return [{ key: "dest", at: destination, text: t(GO_TO[destination]), distanceM: dest }];
  }
  const along: TrailStep = {
    key: "follow",
    at: destination,
    text: t(FOLLOW_TO[destination]),
    distanceM: follow,
  };
  if (!isFar) return [along];
  const back: TrailStep =
    joinAt === "middle"
      ? { key: "rejoin", at: joinAt, text: t("navigate.stepRejoin"), distanceM: join }
      : { key: "rejoin", at: joinAt, text: t(GO_TO[joinAt]), distanceM: joinEnd };
  return [back, along];
}
