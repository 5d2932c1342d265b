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
} from "./overview";

const WORLD: CameraView = { center: [0, 0], zoom: 1 };
const FACE_NORTH_MS = 350;
const SETTLED_ZOOM = 0.1;
const SETTLED_PITCH_DEG = 1;
const SETTLED_BEARING_DEG = 0.1;

/** Where the camera is to be with the next tick. */
export interface FollowView {
  center: LngLat;
  zoom: number;
  /** Null where the map isn't turned. */
  bearing: number | null;
  pitch: number;
  padding: EdgeInsets;
}

/** As much room as before, around the middle. */
function evenSides({ top = 0, right = 0, bottom = 0, left = 0 }: EdgeInsets): EdgeInsets {
  const [vertical, horizontal] = [(top + bottom) / 2, (left + right) / 2];
  return { top: vertical, right: horizontal, bottom: vertical, left: horizontal };
}

/**
 * Moves one map, over what it is to show or along with the user. It gives orders instead of being
 * drawn, so that no movement costs a render.
 */
export class CameraDriver {
  private hasLessMotion = false;
  private padding: EdgeInsets = {};
  private camera: CameraHandle | null = null;
  /** For a map that wasn't there yet to take it. */
  private ordered: CameraStop = WORLD;
  private mode: "overview" | "follow" | "none" = "none";
  private wish: OverviewWish;
  private memory: OverviewMemory;
  private isMoved = false;
  private shown: Frame | null = null;
  private isWide: boolean | null = null;
  private following: FollowView | null = null;
  /** On its way there; what else the camera is told meanwhile must not stop it. */
  private isTurningNorth = false;
  private isTilted = false;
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

  /** A phone's map that was still starting has not heard the last order. */
  onStyled(): void {
    if (!this.isStarted) this.repeat();
    this.isStarted = true;
  }

  /**
   * For who asks for less movement the map jumps; with them it glides all the same. When the phone is
   * turned, what was framed would partly lie outside.
   */
  arrange(padding: EdgeInsets, isWide: boolean, hasLessMotion: boolean): void {
    const isTurned = this.isWide !== null && this.isWide !== isWide;
    this.isWide = isWide;
    this.padding = padding;
    this.hasLessMotion = hasLessMotion;
    if (isTurned && this.mode === "overview" && this.shown && !this.isMoved) {
      this.show({ ...this.shown, durationMs: 0 });
    }
  }

  overview(wish: OverviewWish, nowMs: number): void {
    this.wish = wish;
    const isNew = this.mode !== "overview";
    this.mode = "overview";
    this.following = null;
    const when = { isNew, isMoved: this.isMoved, nowMs };
    const { memory, frame } = nextFrame(this.memory, wish, when);
    this.memory = memory;
    if (frame) this.show(frame);
  }

  follow(view: FollowView): void {
    const { center, zoom, bearing, pitch, padding } = view;
    if (this.following?.pitch !== pitch) this.isTilted = false;
    const turnedTo = bearing ?? (this.isTurningNorth ? 0 : null);
    this.mode = "follow";
    this.following = view;
    this.order({
      center,
      zoom,
      ...(turnedTo !== null && { bearing: turnedTo }),
      ...(!this.isTilted && { pitch }),
      padding,
      duration: FOLLOW_TICK_MS,
      easing: "linear",
    });
  }

  /** The map stays as the user has left it. */
  leave(): void {
    this.mode = "none";
    this.following = null;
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
    const { following } = this;
    if (userInteraction || Math.abs(bearing) < SETTLED_BEARING_DEG) this.isTurningNorth = false;
    if (settled && following) {
      this.isTilted ||=
        Math.abs(zoom - following.zoom) <= SETTLED_ZOOM &&
        Math.abs(pitch - following.pitch) <= SETTLED_PITCH_DEG;
    }
    const isTouch = userInteraction && nowMs >= this.memory.ignoreTouchesUntil;
    this.isMoved ||= isTouch;
    return isTouch && !settled;
  }

  private repeat(): void {
    this.camera?.setStop({ ...this.ordered, duration: 0 });
  }

  private command(frame: Frame | null): void {
    if (!frame || this.mode !== "overview") return;
    this.memory = { ...this.memory, autoFrame: null };
    this.show(frame);
  }

  private show(frame: Frame): void {
    const { bounds, durationMs, isCentred = false } = frame;
    this.shown = frame;
    this.isMoved = false;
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
