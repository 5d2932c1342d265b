/*
 * Turns the state of trail guidance into one or two lines of directions, each with an icon, a
 * colour, a text and a distance. The caller first formats the distances with `trailLegLabels` and
 * passes the labels on to `buildTrailSteps`. That picks the wording for a trail or a route, then
 * decides by `direct`, `joinAt` and `isFar` which lines are needed.
 */
import type { TrailEnd } from "@/geo/trail/trailProjection";
import type { Translate } from "@/i18n";
import { joinPointLook } from "@/navigate/trailEnds";
import type { M3Colors } from "@/theme/types";
import type { GlyphName } from "@/ui/icons/FaIcon";
import type { JoinPoint, TrailDistances } from "./trailFollowing";

/** The distances of `TrailDistances`, formatted. */
export interface TrailLegLabels {
  join: string;
  /**
   * Null when the user would join the trail in its middle.
   */
  joinEnd: string | null;
  /**
   * Excludes the way to the trail, which `dest` includes.
   */
  follow: string;
  dest: string;
}

export function trailLegLabels(
  { join, joinEnd, follow, dest }: TrailDistances,
  format: (metres: number) => string,
): TrailLegLabels {
  return {
    join: format(join),
    joinEnd: joinEnd === null ? null : format(joinEnd),
    follow: format(follow),
    dest: format(dest),
  };
}

/** One line of the directions under the target's name. */
interface TrailStep {
  /**
   * "rejoin" also stands for the way to the trail's other end.
   */
  key: "dest" | "follow" | "rejoin";
  icon: GlyphName;
  color: string;
  text: string;
  /** A formatted distance. */
  distance: string | null;
}

const GO_TO = { start: "navigate.stepNavigateToStart", end: "navigate.stepNavigateToEnd" } as const;
const GOING_TO = { start: "navigate.navigatingToStart", end: "navigate.navigatingToEnd" } as const;
const FOLLOW_TO = {
  start: "navigate.stepFollowToStart",
  end: "navigate.stepFollowToEnd",
} as const;

/** A route ends at the target, so its texts name the target. */
function routeTexts(name: string, t: Translate) {
  return {
    goingTo: () => t("navigate.routeNavigatingTo", { name }),
    goTo: (end: TrailEnd) =>
      end === "end" ? t("navigate.stepNavigateTo", { name }) : t("navigate.routeStepToStart"),
    follow: () => t("navigate.routeStepFollow", { name }),
    rejoin: () => t("navigate.routeStepRejoin"),
  };
}

/**
 * Offers the same four functions as `routeTexts`, so that `buildTrailSteps` can call either set; a
 * text added to one is needed in both.
 */
function trailTexts(t: Translate) {
  return {
    goingTo: (end: TrailEnd) => t(GOING_TO[end]),
    goTo: (end: TrailEnd) => t(GO_TO[end]),
    follow: (end: TrailEnd) => t(FOLLOW_TO[end]),
    rejoin: () => t("navigate.stepRejoin"),
  };
}

interface StepsInput {
  destination: TrailEnd;
  /** Guidance leads straight to the destination. */
  direct: boolean;
  joinAt: JoinPoint;
  /** The user is at least 10 m away from the trail. */
  isFar: boolean;
  labels: TrailLegLabels;
  /** The target's name if a route leads to it; null along a trail. */
  routeTo: string | null;
}

export function buildTrailSteps(
  { destination, direct, joinAt, isFar, labels, routeTo }: StepsInput,
  colors: M3Colors,
  t: Translate,
): TrailStep[] {
  const texts = routeTo === null ? trailTexts(t) : routeTexts(routeTo, t);
  const step = (
    key: TrailStep["key"],
    at: JoinPoint,
    text: string,
    distance: string | null,
  ): TrailStep => ({ key, ...joinPointLook(at, colors), text, distance });

  // Comes before the check of `joinAt`, so direct guidance keeps its own wording near the
  // destination too.
  if (direct) return [step("dest", destination, texts.goingTo(destination), labels.dest)];
  // Comes before `isFar`: at the destination's end there is nothing left to follow, so a single
  // line shows the whole distance.
  if (joinAt === destination) {
    return [step("dest", destination, texts.goTo(destination), labels.dest)];
  }
  const follow = step("follow", destination, texts.follow(destination), labels.follow);
  if (!isFar) return [follow];
  // `labels.joinEnd` is set here only if `labels` and `joinAt` come from the same update.
  const rejoin =
    joinAt === "middle"
      ? step("rejoin", joinAt, texts.rejoin(), labels.join)
      : step("rejoin", joinAt, texts.goTo(joinAt), labels.joinEnd);
  return [rejoin, follow];
}
