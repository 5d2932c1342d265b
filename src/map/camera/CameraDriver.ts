import type { LatLng } from "@/geo/types";
import { FOLLOW_TICK_MS } from "@/map/follow/clock";
import type {
  CameraHandle,
  CameraStop,
  CameraView,
  EdgeInsets,
  LngLat,
  MapRegion,
} from "@/platform/map/types";
import {
  fitFrame,
  type Frame,
  newOverview,
  nextFrame,
  type OverviewMemory,
  type OverviewWish,
  userFrame,
  withoutAutoFrame,
} from "./overview";

const WORLD: CameraView = { center: [0, 0], zoom: 1 };
const FACE_NORTH_MS = 350;
const SETTLED_ZOOM = 0.1;
const SETTLED_PITCH_DEG = 1;
const SETTLED_BEARING_DEG = 0.1;

/** Target of the follow camera for the next tick. */
export interface FollowView {
  center: LngLat;
  zoom: number;
  /** Null where the map isn't turned. */
  bearing: number | null;
  pitch: number;
  padding: EdgeInsets;
}

/** Splits the total padding evenly between opposite sides. */
function evenSides({ top = 0, right = 0, bottom = 0, left = 0 }: EdgeInsets): EdgeInsets {
  const [vertical, horizontal] = [(top + bottom) / 2, (left + right) / 2];
  return { top: vertical, right: horizontal, bottom: vertical, left: horizontal };
}

type Mode =
  /** The map stays as the user has left it. */
  | { kind: "free" }
  | { kind: "follow"; view: FollowView; isTilted: boolean }
  | { kind: "overview"; frame: Frame | null; isMoved: boolean };

/** Moves one map. It gives orders instead of being drawn, so that no movement costs a render. */
export class CameraDriver {
  private hasLessMotion = false;
  private padding: EdgeInsets = {};
  private camera: CameraHandle | null = null;
  /** Repeated to a map that wasn't ready for it. */
  private ordered: CameraStop = WORLD;
  private mode: Mode = { kind: "free" };
  private wish: OverviewWish;
  private memory: OverviewMemory;
  private isWide: boolean | null = null;
  /** Until the turn has ended, other orders must not stop it. */
  private isTurningNorth = false;
  private isStarted = false;

  constructor(wish: OverviewWish) {
    this.wish = wish;
    this.memory = newOverview(wish);
  }

  attach(camera: CameraHandle | null): void {
    this.camera = camera;
    this.isStarted = false;
    this.repeat();
  }

  /** A phone's map ignores orders until its style is loaded. */
  onStyled(): void {
    if (!this.isStarted) this.repeat();
    this.isStarted = true;
  }

  /** When the phone is turned, an overview that the user hasn't moved is framed again. */
  arrange(padding: EdgeInsets, isWide: boolean, hasLessMotion: boolean): void {
    const isTurned = this.isWide !== null && this.isWide !== isWide;
    this.isWide = isWide;
    this.padding = padding;
    this.hasLessMotion = hasLessMotion;
    const { mode } = this;
    if (isTurned && mode.kind === "overview" && mode.frame && !mode.isMoved) {
      this.show({ ...mode.frame, durationMs: 0 });
    }
  }

  overview(wish: OverviewWish, nowMs: number): void {
    this.wish = wish;
    const before = this.mode.kind === "overview" ? this.mode : null;
    const mode = before ?? { kind: "overview", frame: null, isMoved: false };
    this.mode = mode;
    const when = { isNew: before === null, isMoved: mode.isMoved, nowMs };
    const { memory, frame } = nextFrame(this.memory, wish, when);
    this.memory = memory;
    if (frame) this.show(frame);
  }

  follow(view: FollowView): void {
    const { center, zoom, bearing, pitch, padding } = view;
    const before = this.mode.kind === "follow" && this.mode.view.pitch === pitch ? this.mode : null;
    const isTilted = before?.isTilted ?? false;
    this.mode = { kind: "follow", view, isTilted };
    const turnedTo = bearing ?? (this.isTurningNorth ? 0 : null);
    this.order({
      center,
      zoom,
      ...(turnedTo !== null && { bearing: turnedTo }),
      ...(!isTilted && { pitch }),
      padding,
      duration: FOLLOW_TICK_MS,
      easing: "linear",
    });
  }

  leave(): void {
    this.mode = { kind: "free" };
  }

  faceNorth(): void {
    this.isTurningNorth = true;
    this.order({ bearing: 0, duration: this.paced(FACE_NORTH_MS), easing: "ease" });
  }

  fitAll(): void {
    this.command(fitFrame(this.wish));
  }

  recenter(user: LatLng | null): void {
    this.command(user && userFrame(user));
  }

  /** Tells whether it was the user who moved the map. */
  onRegion(region: MapRegion, settled: boolean, nowMs: number): boolean {
    const { userInteraction, zoom, pitch, bearing } = region;
    const { mode } = this;
    if (userInteraction || Math.abs(bearing) < SETTLED_BEARING_DEG) this.isTurningNorth = false;
    if (settled && mode.kind === "follow") {
      mode.isTilted ||=
        Math.abs(zoom - mode.view.zoom) <= SETTLED_ZOOM &&
        Math.abs(pitch - mode.view.pitch) <= SETTLED_PITCH_DEG;
    }
    const isTouch = userInteraction && nowMs >= this.memory.ignoreTouchesUntil;
    if (mode.kind === "overview") mode.isMoved ||= isTouch;
    return isTouch && !settled;
  }

  private repeat(): void {
    this.camera?.setStop({ ...this.ordered, duration: 0 });
  }

  private command(frame: Frame | null): void {
    if (!frame || this.mode.kind !== "overview") return;
    this.memory = withoutAutoFrame(this.memory);
    this.show(frame);
  }

  private show(frame: Frame): void {
    const { bounds, durationMs, isCentred = false } = frame;
    this.mode = { kind: "overview", frame, isMoved: false };
    const padding = isCentred ? evenSides(this.padding) : this.padding;
    const duration = this.paced(durationMs);
    this.order({ bounds, padding, bearing: 0, pitch: 0, duration, easing: "ease" });
  }

  private paced(durationMs: number): number {
    return this.hasLessMotion ? 0 : durationMs;
  }

  private order(stop: CameraStop): void {
    this.ordered = stop;
    this.camera?.setStop(stop);
  }
}
