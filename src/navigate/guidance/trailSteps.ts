import type { TrailEnd } from "@/geo/trail/trailProjection";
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

/** A route always leads to its end, which is the target itself. */
function routeTexts(name: string, t: Translate) {
  return {
    goingTo: () => t("navigate.routeNavigatingTo", { name }),
    goTo: (end: TrailEnd) =>
      end === "end" ? t("navigate.stepNavigateTo", { name }) : t("navigate.routeStepToStart"),
    follow: () => t("navigate.routeStepFollow", { name }),
    rejoin: () => t("navigate.routeStepRejoin"),
  };
}

function trailTexts(t: Translate) {
  return {
    goingTo: (end: TrailEnd) => t(GOING_TO[end]),
    goTo: (end: TrailEnd) => t(GO_TO[end]),
    follow: (end: TrailEnd) => t(FOLLOW_TO[end]),
    rejoin: () => t("navigate.stepRejoin"),
  };
}

interface Way {
  destination: TrailEnd;
  /** Straight to the destination. */
  direct: boolean;
  /** The target's name where a route leads there, null along a trail. */
  routeTo: string | null;
}

export function buildTrailSteps(
  { joinAt, isFar, join, joinEnd, follow, dest }: TrailStatus,
  { destination, direct, routeTo }: Way,
  t: Translate,
): TrailStep[] {
  const texts = routeTo === null ? trailTexts(t) : routeTexts(routeTo, t);
  if (direct) {
    return [{ key: "dest", at: destination, text: texts.goingTo(destination), distanceM: dest }];
  }
  if (joinAt === destination) {
    return [{ key: "dest", at: destination, text: texts.goTo(destination), distanceM: dest }];
  }
  const along: TrailStep = {
    key: "follow",
    at: destination,
    text: texts.follow(destination),
    distanceM: follow,
  };
  if (!isFar) return [along];
  const back: TrailStep =
    joinAt === "middle"
      ? { key: "rejoin", at: joinAt, text: texts.rejoin(), distanceM: join }
      : { key: "rejoin", at: joinAt, text: texts.goTo(joinAt), distanceM: joinEnd };
  return [back, along];
}
