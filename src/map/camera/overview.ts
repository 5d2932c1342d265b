import type { LatLng } from "@/geo/types";
import type { LngLatBounds } from "@/platform/map/types";
import { boundsContain, boundsOfPoints, expandBounds, withMinSpan } from "./frames";

/** Minimum span of a frame: about 100 m with a line, 300 m without. */
const LINE_MIN_SPAN_DEG = 0.0009;
const PLACE_MIN_SPAN_DEG = 0.0027;
/** Minimum spans for a group of people, who often stand close together, and for one person. */
const PEOPLE_MIN_SPAN_DEG = 0.0009;
const PERSON_MIN_SPAN_DEG = 0.0018;
const FIT_MARGIN = 0.12;
const AUTO_FRAME_MARGIN = 0.22;

const REFRAME_MS = 500;
const ROUTE_MS = 350;
const AUTO_FRAME_MS = 700;
/** Movements this soon after an animation may still belong to it. */
const TOUCH_GRACE_MS = 250;

/** What an overview camera frames. */
export interface OverviewContent {
  trail: readonly LatLng[];
  route: readonly LatLng[];
  places: readonly (Partial<LatLng> | null | undefined)[];
  user: LatLng | null;
  /** The user's position is rough. */
  isUserRough: boolean;
  /** Framed by "fit all", and by the overview while it has no other content. */
  fitContent: readonly LatLng[];
  /** Whether the places are people, as on the map of a rally. */
  isGroup: boolean;
  /** Whether the overview includes the user's first known position. */
  frameUser: boolean;
  /** Whether the camera moves again as soon as content leaves the frame, the moving user included. */
  autoFrame: boolean;
  /** A change asks for a new frame. */
  reframeKey: unknown;
}

export interface Frame {
  bounds: LngLatBounds;
  durationMs: number;
  /** Centres the frame in the view, whatever padding the sides have. */
  isCentred?: boolean;
  /** The bounds were chosen while the user's position was rough. */
  isRough?: boolean;
}

/** Kinds of frames, from the least to the most specific. */
const KINDS = ["world", "fitContent", "content"] as const;

type Framed =
  | { kind: "world" | "fitContent" }
  | {
      kind: "content";
      /** The user's position in the frame; null if the overview doesn't include it. */
      user: LatLng | null;
      /** The last frame of an auto-framing camera. */
      lastFrame: LngLatBounds | null;
    };

/** State carried from one frame to the next. */
export interface OverviewState {
  framed: Framed;
  hasAutoFramed: boolean;
  ignoreTouchesUntil: number;
  reframeKey: unknown;
  route: readonly LatLng[];
}

export function initialOverview({ reframeKey }: OverviewContent): OverviewState {
  return {
    framed: { kind: "world" },
    hasAutoFramed: false,
    ignoreTouchesUntil: 0,
    reframeKey,
    route: [],
  };
}

/** Makes an auto-framing camera frame the content anew. */
export function withoutLastFrame(state: OverviewState): OverviewState {
  const { framed } = state;
  return framed.kind === "content" ? { ...state, framed: { ...framed, lastFrame: null } } : state;
}

function minSpanDeg({ trail, route, places, user, isGroup }: OverviewContent): number {
  if (isGroup) {
    const people = [user, ...places].filter(Boolean);
    return people.length > 1 ? PEOPLE_MIN_SPAN_DEG : PERSON_MIN_SPAN_DEG;
  }
  return trail.length + route.length > 0 ? LINE_MIN_SPAN_DEG : PLACE_MIN_SPAN_DEG;
}

/** Bounds of everything that "fit all" shows. */
export function fitBounds({
  trail,
  route,
  places,
  user,
  fitContent,
}: OverviewContent): LngLatBounds | null {
  return boundsOfPoints(trail, route, places, [user], fitContent);
}

export function fitFrame(content: OverviewContent): Frame | null {
  const bounds = fitBounds(content);
  return (
    bounds && {
      bounds: withMinSpan(expandBounds(bounds, FIT_MARGIN), minSpanDeg(content)),
      durationMs: REFRAME_MS,
    }
  );
}

/** Whether the bounds lie in the visible part of the map, with hysteresis. */
export function isContentVisible(
  bounds: LngLatBounds,
  [west, south, east, north]: LngLatBounds,
  wasVisible: boolean,
): boolean {
  const visible: LngLatBounds = [west, south, east < west ? east + 360 : east, north];
  return boundsContain(expandBounds(visible, wasVisible ? -0.02 : -0.06), bounds);
}

export function recenterFrame({ latitude, longitude }: LatLng, isGroup: boolean): Frame {
  const spanDeg = isGroup ? PERSON_MIN_SPAN_DEG : PLACE_MIN_SPAN_DEG;
  const bounds = withMinSpan([longitude, latitude, longitude, latitude], spanDeg);
  return { bounds, durationMs: REFRAME_MS, isCentred: true };
}

interface FrameEvent {
  /** The map is framed as if it had just opened, for instance after following the user. */
  isNew: boolean;
  /** The user has moved the map since the last frame. */
  isMoved: boolean;
  nowMs: number;
}

/** The next frame for the camera; null to leave the map where it is. */
export function nextFrame(
  before: OverviewState,
  content: OverviewContent,
  { isNew, isMoved, nowMs }: FrameEvent,
): { state: OverviewState; frame: Frame | null } {
  const { trail, route, places, user, fitContent, autoFrame, reframeKey } = content;
  const last = before.framed.kind === "content" ? before.framed : null;
  // The first known position counts; after following the user, the current one.
  const firstUser = isNew ? user : (last?.user ?? user);
  const framedUser = autoFrame ? user : content.frameUser ? firstUser : null;
  const contentBounds = boundsOfPoints(trail, route, places, [framedUser]);
  const anyBounds = contentBounds ?? boundsOfPoints(fitContent);
  const framed: Framed = contentBounds
    ? { kind: "content", user: framedUser, lastFrame: null }
    : { kind: anyBounds ? "fitContent" : "world" };
  const state = { ...before, framed, reframeKey, route };
  if (!anyBounds) return { state, frame: null };
  const bounds = withMinSpan(anyBounds, minSpanDeg(content));

  if (autoFrame && contentBounds) {
    const lastFrame = last?.lastFrame;
    if (!isNew && lastFrame && boundsContain(lastFrame, bounds)) {
      return { state: { ...state, framed: { ...last, user } }, frame: null };
    }
    const autoBounds = expandBounds(bounds, AUTO_FRAME_MARGIN);
    const durationMs = before.hasAutoFramed ? AUTO_FRAME_MS : 0;
    return {
      state: {
        ...state,
        framed: { kind: "content", user, lastFrame: autoBounds },
        hasAutoFramed: true,
        ignoreTouchesUntil: nowMs + durationMs + TOUCH_GRACE_MS,
      },
      frame: { bounds: autoBounds, durationMs },
    };
  }
  // No animation from the whole world: it would move too fast to follow.
  const animated = (durationMs: number) => (before.framed.kind === "world" ? 0 : durationMs);
  if (route.length > 0 && route !== before.route) {
    return { state, frame: { ...fitFrame(content)!, durationMs: animated(ROUTE_MS) } };
  }
  // A map that the user has moved doesn't go to their first position, but shows a group once.
  const isFound = isMoved ? content.isGroup && !last : framedUser !== null && !last?.user;
  const isRequested = isNew || isFound || reframeKey !== before.reframeKey;
  const isMoreSpecific = KINDS.indexOf(framed.kind) > KINDS.indexOf(before.framed.kind);
  if (!isRequested && (isMoved || !isMoreSpecific)) return { state, frame: null };
  const frame = content.isGroup ? fitFrame(content)! : { bounds };
  return { state, frame: { ...frame, durationMs: animated(REFRAME_MS) } };
}
