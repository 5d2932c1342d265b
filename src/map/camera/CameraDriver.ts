import { getDistance } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { FOLLOW_TICK_MS } from "@/map/follow/clock";
import type { MapCamera, ViewSize } from "@/map/trailMapView/types";
import type { CameraHandle, EdgeInsets, LngLat, MapRegion } from "@/platform/map/types";
import { boundsContain, withinProjection } from "./frames";
import {
  fitFrame,
  type Frame,
  initialOverview,
  nextFrame,
  type OverviewContent,
  type OverviewState,
  recenterFrame,
  withoutLastFrame,
} from "./overview";

const FACE_NORTH_MS = 350;
/** Android resizes the map within this time after a layout change, and frames for the old size before. */
const RESIZE_MS = 100;
/** The follow camera has arrived when it is this close to its zoom and pitch. */
const SETTLED_ZOOM = 0.1;
const SETTLED_PITCH_DEG = 1;
const SETTLED_BEARING_DEG = 0.1;
/** Successive positions are only farther apart after a gap: the map was hidden, or there was no signal. */
const GAP_M = 100;

/** Target of the follow camera. */
export interface FollowView {
  center: LngLat;
  /** The zoom at a time in ms. */
  zoomAt: (t: number) => number;
  /** Null to leave the bearing of the map alone. */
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
  /** The map stays where the user has moved it. */
  | { kind: "free" }
  | { kind: "follow"; view: FollowView; zoom: number; isPitchSettled: boolean }
  /** `isMoved`: the user has moved the map since the last frame. */
  | { kind: "overview"; frame: Frame | null; isMoved: boolean };

/** Controls the camera of one map by commands, which cost no React render. */
export class CameraDriver {
  private reduceMotion = false;
  private padding: EdgeInsets = {};
  private mode: Mode = { kind: "free" };
  private content: OverviewContent;
  private state: OverviewState;
  /** Size of the view; null before the first layout. */
  private size: ViewSize | null = null;
  /** While the map turns north, follow commands keep the bearing 0, so that they don't stop the turn. */
  private isTurningNorth = false;
  /** Last position that wasn't rough. */
  private lastUser: LatLng | null = null;

  constructor(
    content: OverviewContent,
    private readonly camera: CameraHandle,
  ) {
    this.content = content;
    this.state = initialOverview(content);
  }

  /** Takes the layout of the view. After a change of its size, an unmoved overview is framed again. */
  setLayout(padding: EdgeInsets, width: number, height: number, reduceMotion: boolean): void {
    const isResized = this.size && (this.size.width !== width || this.size.height !== height);
    this.size = { width, height };
    this.padding = padding;
    this.reduceMotion = reduceMotion;
    if (!isResized) return;
    this.frameAgain();
    setTimeout(() => this.frameAgain(), RESIZE_MS);
  }

  /** Frames an unmoved overview again, for the current size of the map. */
  private frameAgain(): void {
    const { mode } = this;
    if (mode.kind !== "overview" || !mode.frame || mode.isMoved) return;
    this.show({ ...mode.frame, durationMs: 0 });
  }

  /**
   * Frames the content. Unless the user has moved it, the map jumps to the first position that isn't rough, and to one
   * outside the frame after a gap.
   */
  overview(content: OverviewContent, nowMs: number): void {
    this.content = content;
    const before = this.mode.kind === "overview" ? this.mode : null;
    const mode = before ?? { kind: "overview", frame: null, isMoved: false };
    this.mode = mode;
    const { user, isUserRough, autoFrame } = content;
    const { isRough = false, isCentred = false } = mode.frame ?? {};
    const isNoLongerRough = isRough && user !== null && !isUserRough;
    const isElsewhere = this.isOutOfFrameAfterGap(content, mode.frame);
    if (user && !isUserRough) this.lastUser = user;
    // An auto-framing map keeps the user in view anyway.
    const isLocated = (isNoLongerRough || isElsewhere) && !mode.isMoved && !autoFrame;
    if (isLocated && isCentred) return this.recenter(user);
    const event = { isNew: before === null || isLocated, isMoved: mode.isMoved, nowMs };
    const { state, frame } = nextFrame(this.state, content, event);
    this.state = state;
    if (!frame) return;
    const durationMs = isLocated ? 0 : frame.durationMs;
    this.show({ ...frame, durationMs, isRough: isUserRough });
  }

  /** Whether the user is out of the frame and more than `GAP_M` from their last position. */
  private isOutOfFrameAfterGap({ user, frameUser }: OverviewContent, frame: Frame | null): boolean {
    const { lastUser } = this;
    if (!frameUser || !frame || !user || !lastUser) return false;
    const { latitude, longitude } = user;
    return (
      getDistance(lastUser.latitude, lastUser.longitude, latitude, longitude) > GAP_M &&
      !boundsContain(frame.bounds, [longitude, latitude, longitude, latitude])
    );
  }

  follow(view: FollowView, nowMs: number): void {
    const { center, bearing, pitch, padding } = view;
    const before = this.mode.kind === "follow" && this.mode.view.pitch === pitch ? this.mode : null;
    const isPitchSettled = before?.isPitchSettled ?? false;
    const zoom = view.zoomAt(nowMs + FOLLOW_TICK_MS);
    this.mode = { kind: "follow", view, zoom, isPitchSettled };
    const nextBearing = bearing ?? (this.isTurningNorth ? 0 : null);
    this.camera.setStop({
      center,
      zoom,
      ...(nextBearing !== null && { bearing: nextBearing }),
      ...(!isPitchSettled && { pitch }),
      padding,
      duration: FOLLOW_TICK_MS,
      easing: "linear",
    });
  }

  /** Leaves the map where it is. */
  detach(): void {
    this.mode = { kind: "free" };
  }

  /** Whether the user has moved the overview. */
  isMoved(): boolean {
    return this.mode.kind === "overview" && this.mode.isMoved;
  }

  /** Begins an overview at this place, as if the user had moved the map there. */
  stay({ center, zoom }: Pick<MapCamera, "center" | "zoom">): void {
    this.mode = { kind: "overview", frame: null, isMoved: true };
    const northUp = { bearing: 0, pitch: 0, padding: {} };
    const duration = this.animated(FACE_NORTH_MS);
    this.camera.setStop({ center, zoom, ...northUp, duration, easing: "ease" });
  }

  faceNorth(): void {
    this.isTurningNorth = true;
    this.camera.setStop({ bearing: 0, duration: this.animated(FACE_NORTH_MS), easing: "ease" });
  }

  fitAll(): void {
    this.showOnRequest(fitFrame(this.content));
  }

  recenter(user: LatLng | null): void {
    const { isGroup, isUserRough } = this.content;
    this.showOnRequest(user && { ...recenterFrame(user, isGroup), isRough: isUserRough });
  }

  /** Handles a movement of the map; returns whether the user is moving it. */
  onRegion(region: MapRegion, settled: boolean, nowMs: number): boolean {
    const { userInteraction, zoom, pitch, bearing } = region;
    const { mode } = this;
    if (userInteraction || Math.abs(bearing) < SETTLED_BEARING_DEG) this.isTurningNorth = false;
    if (settled && mode.kind === "follow") {
      mode.isPitchSettled ||=
        Math.abs(zoom - mode.zoom) <= SETTLED_ZOOM &&
        Math.abs(pitch - mode.view.pitch) <= SETTLED_PITCH_DEG;
    }
    const isTouch = userInteraction && nowMs >= this.state.ignoreTouchesUntil;
    if (mode.kind === "overview") mode.isMoved ||= isTouch;
    return isTouch && !settled;
  }

  private showOnRequest(frame: Frame | null): void {
    if (!frame || this.mode.kind !== "overview") return;
    this.state = withoutLastFrame(this.state);
    this.show(frame);
  }

  private show(frame: Frame): void {
    const { durationMs, isCentred = false } = frame;
    const bounds = withinProjection(frame.bounds);
    this.mode = { kind: "overview", frame, isMoved: false };
    const padding = isCentred ? evenSides(this.padding) : this.padding;
    const duration = this.animated(durationMs);
    this.camera.setStop({ bounds, padding, bearing: 0, pitch: 0, duration, easing: "ease" });
  }

  private animated(durationMs: number): number {
    return this.reduceMotion ? 0 : durationMs;
  }
}
