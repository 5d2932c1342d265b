import type { LatLng } from "@/geo/types";
import type { LngLatBounds } from "@/platform/map/types";
import { boundsContain, boundsOfPoints, expandBounds, withMinSpan } from "./frames";

/** Least span of a frame: about 100 m for lines, 300 m for places alone. */
const LINE_SPAN_DEG = 0.0009;
const PLACE_SPAN_DEG = 0.0027;
const FIT_MARGIN = 0.12;
const AUTO_MARGIN = 0.22;

const REFRAME_MS = 500;
const ROUTE_MS = 350;
const AUTO_FRAME_MS = 700;
/** Moves this soon after an animation may still be part of it. */
const TOUCH_GRACE_MS = 250;

/** Content of an overview. */
export interface OverviewWish {
  /** The points of the trail. */
  lines: readonly LatLng[];
  route: readonly LatLng[];
  places: readonly (Partial<LatLng> | null | undefined)[];
  user: LatLng | null;
  /** Framed while there is no other content, and by "fit all". */
  more: readonly LatLng[];
  /** The content includes the place where the user was first seen. */
  frameUser: boolean;
  /** The map moves on when something leaves its frame, the moving user too. */
  auto: boolean;
  reframeKey: unknown;
}

export interface Frame {
  bounds: LngLatBounds;
  durationMs: number;
  /** Centred in the view, whatever padding the sides have. */
  isCentred?: boolean;
}

/** The whole world, what there is to show besides the content, or the content itself. */
const MODES = ["world", "secondary", "content"] as const;

type Shown =
  | { mode: "world" | "secondary" }
  | {
      mode: "content";
      /** The user's first position, if the overview includes it. */
      user: LatLng | null;
      /** What was last framed for a map that keeps everything in view. */
      autoFrame: LngLatBounds | null;
    };

/** What the overview remembers from one step to the next. */
export interface OverviewMemory {
  shown: Shown;
  hasAutoFramed: boolean;
  ignoreTouchesUntil: number;
  reframeKey: unknown;
  route: readonly LatLng[];
}

export function newOverview({ reframeKey }: OverviewWish): OverviewMemory {
  return {
    shown: { mode: "world" },
    hasAutoFramed: false,
    ignoreTouchesUntil: 0,
    reframeKey,
    route: [],
  };
}

/** The next step frames everything anew. */
export function withoutAutoFrame(memory: OverviewMemory): OverviewMemory {
  const { shown } = memory;
  return shown.mode === "content" ? { ...memory, shown: { ...shown, autoFrame: null } } : memory;
}

function spanOf({ lines, route }: OverviewWish): number {
  return lines.length + route.length > 0 ? LINE_SPAN_DEG : PLACE_SPAN_DEG;
}

/** Bounds of all content. */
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

/** Whether all content is in view, with hysteresis. */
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
  const known = before.shown.mode === "content" ? before.shown : null;
  // After the map has followed the user, they are elsewhere.
  const seenUser = isNew ? user : (known?.user ?? user);
  const framedUser = auto ? user : wish.frameUser ? seenUser : null;
  const content = boundsOfPoints([...lines, ...route, ...places, framedUser]);
  const framed = content ?? boundsOfPoints(more);
  const shown: Shown = content
    ? { mode: "content", user: framedUser, autoFrame: null }
    : { mode: framed ? "secondary" : "world" };
  const memory = { ...before, shown, reframeKey, route };
  if (!framed) return { memory, frame: null };
  const bounds = withMinSpan(framed, spanOf(wish));

  if (auto && content) {
    const autoFrame = known?.autoFrame;
    if (!isNew && autoFrame && boundsContain(autoFrame, bounds)) {
      return { memory: { ...memory, shown: { ...known, user } }, frame: null };
    }
    const wider = expandBounds(bounds, AUTO_MARGIN);
    const durationMs = before.hasAutoFramed ? AUTO_FRAME_MS : 0;
    return {
      memory: {
        ...memory,
        shown: { mode: "content", user, autoFrame: wider },
        hasAutoFramed: true,
        ignoreTouchesUntil: nowMs + durationMs + TOUCH_GRACE_MS,
      },
      frame: { bounds: wider, durationMs },
    };
  }
  // From the whole world the map jumps: an animation would be too fast to follow.
  const pace = (durationMs: number) => (before.shown.mode === "world" ? 0 : durationMs);
  if (route.length > 0 && route !== before.route) {
    return { memory, frame: { bounds: fitBounds(wish)!, durationMs: pace(ROUTE_MS) } };
  }
  const isUserFound = framedUser !== null && !known?.user;
  const isAsked = isNew || isUserFound || reframeKey !== before.reframeKey;
  const isBetter = MODES.indexOf(shown.mode) > MODES.indexOf(before.shown.mode) && !isMoved;
  if (!isAsked && !isBetter) return { memory, frame: null };
  return { memory, frame: { bounds, durationMs: pace(REFRAME_MS) } };
}
