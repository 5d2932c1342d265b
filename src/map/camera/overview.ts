import type { LatLng } from "@/geo/types";
import type { LngLatBounds } from "@/platform/map/types";
import { boundsContain, boundsOfPoints, expandBounds, withMinSpan } from "./frames";

/** About 100 m, and 300 m for places alone: nearer than that a map shows no surroundings. */
const LINE_SPAN_DEG = 0.0009;
const PLACE_SPAN_DEG = 0.0027;
const FIT_MARGIN = 0.12;
const AUTO_MARGIN = 0.22;

const REFRAME_MS = 500;
const ROUTE_MS = 350;
const AUTO_FRAME_MS = 700;
/** What moves the map so soon after the camera may be its own last step. */
const TOUCH_GRACE_MS = 250;

/** What an overview is to show. */
export interface OverviewWish {
  /** The points of the trail. */
  lines: readonly LatLng[];
  route: readonly LatLng[];
  places: readonly (Partial<LatLng> | null | undefined)[];
  user: LatLng | null;
  /** Shown when there is nothing else, and whenever everything is asked for. */
  more: readonly LatLng[];
  /** The place where the user is first seen belongs to it. */
  frameUser: boolean;
  /** All of it stays in view, the moving user too. */
  auto: boolean;
  reframeKey: unknown;
}

export interface Frame {
  bounds: LngLatBounds;
  durationMs: number;
  /** In the middle of the map, though there is more over one edge than over the other. */
  isCentred?: boolean;
}

/** What the overview remembers from one step to the next. */
export interface OverviewMemory {
  framedUser: LatLng | null;
  /** 0 for the whole world, 1 for what there is more, 2 for what it is of, 3 with the user. */
  worth: number;
  autoFrame: LngLatBounds | null;
  hasAutoFramed: boolean;
  ignoreTouchesUntil: number;
  reframeKey: unknown;
  route: readonly LatLng[];
}

export function newOverview({ reframeKey }: OverviewWish): OverviewMemory {
  return {
    framedUser: null,
    worth: 0,
    autoFrame: null,
    hasAutoFramed: false,
    ignoreTouchesUntil: 0,
    reframeKey,
    route: [],
  };
}

function spanOf({ lines, route }: OverviewWish): number {
  return lines.length + route.length > 0 ? LINE_SPAN_DEG : PLACE_SPAN_DEG;
}

/** The box around everything that is shown. */
export function boundsOfAll({
  lines,
  route,
  places,
  user,
  more,
}: OverviewWish): LngLatBounds | null {
  return boundsOfPoints([...lines, ...route, ...places, user, ...more]);
}

function fitBounds(wish: OverviewWish): LngLatBounds | null {
  const bounds = boundsOfAll(wish);
  return bounds && withMinSpan(expandBounds(bounds, FIT_MARGIN), spanOf(wish));
}

export function fitFrame(wish: OverviewWish): Frame | null {
  const bounds = fitBounds(wish);
  return bounds && { bounds, durationMs: REFRAME_MS };
}

/** What was in view stays so until it is nearly out; what was not must come well into it. */
export function isInView(
  all: LngLatBounds,
  [west, south, east, north]: LngLatBounds,
  wasInView: boolean,
): boolean {
  const visible: LngLatBounds = [west, south, east < west ? east + 360 : east, north];
  return boundsContain(expandBounds(visible, wasInView ? -0.02 : -0.06), all);
}

export function userFrame(user: LatLng): Frame {
  const { latitude, longitude } = user;
  const bounds = withMinSpan([longitude, latitude, longitude, latitude], PLACE_SPAN_DEG);
  return { bounds, durationMs: REFRAME_MS, isCentred: true };
}

/**
 * The frame that the map moves to, or null where it stays. `isNew` when the map comes from another
 * mode; `isMoved` when the user has dragged it since the last frame.
 */
export function nextFrame(
  before: OverviewMemory,
  wish: OverviewWish,
  { isNew, isMoved, nowMs }: { isNew: boolean; isMoved: boolean; nowMs: number },
): { memory: OverviewMemory; frame: Frame | null } {
  const { lines, route, places, user, more, auto, reframeKey } = wish;
  // Who has been followed meanwhile is elsewhere.
  const seenUser = isNew ? user : (before.framedUser ?? user);
  const framedUser = auto ? user : wish.frameUser ? seenUser : null;
  const own = boundsOfPoints([...lines, ...route, ...places, framedUser]);
  const rest = own ? null : boundsOfPoints(more);
  const worth = own ? (framedUser ? 3 : 2) : rest ? 1 : 0;
  const memory = { ...before, framedUser, worth, reframeKey, route, autoFrame: null };
  const content = own ?? rest;
  if (!content) return { memory, frame: null };
  const bounds = withMinSpan(content, spanOf(wish));

  if (auto) {
    const { autoFrame, hasAutoFramed } = before;
    if (!isNew && autoFrame && boundsContain(autoFrame, bounds)) {
      return { memory: { ...memory, autoFrame }, frame: null };
    }
    const wider = expandBounds(bounds, AUTO_MARGIN);
    const durationMs = hasAutoFramed ? AUTO_FRAME_MS : 0;
    const ignoreTouchesUntil = nowMs + durationMs + TOUCH_GRACE_MS;
    return {
      memory: { ...memory, autoFrame: wider, hasAutoFramed: true, ignoreTouchesUntil },
      frame: { bounds: wider, durationMs },
    };
  }
  // From the whole world there is no way that a person could follow.
  const pace = (durationMs: number) => (before.worth > 0 ? durationMs : 0);
  if (route.length > 0 && route !== before.route) {
    return { memory, frame: { bounds: fitBounds(wish)!, durationMs: pace(ROUTE_MS) } };
  }
  const isUserFound = framedUser !== null && before.framedUser === null;
  const isAsked = isNew || isUserFound || reframeKey !== before.reframeKey;
  const isBetter = worth > before.worth && !isMoved;
  if (!isAsked && !isBetter) return { memory, frame: null };
  return { memory, frame: { bounds, durationMs: pace(REFRAME_MS) } };
}
