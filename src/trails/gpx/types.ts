import type { LatLng } from "@/geo/types";

export interface GpxPoint extends LatLng {
  /** Ms since the epoch. */
  time: number | null;
}

export interface GpxSinglePoint extends LatLng {
  name: string | null;
  description: string | null;
}

export interface GpxPath {
  kind: "track" | "route";
  name: string | null;
  description: string | null;
  /** At least two points. */
  points: GpxPoint[];
}

/** Numbers of unusable elements in a file. */
export interface GpxLeftOut {
  /** Points with missing or invalid coordinates. */
  points: number;
  /** Tracks and routes with fewer than two usable points. */
  paths: number;
}

export interface GpxDocument {
  name: string | null;
  singlePoints: GpxSinglePoint[];
  /** Tracks come before routes. */
  paths: GpxPath[];
  leftOut: GpxLeftOut;
}

type GpxErrorCode = "notGpx" | "empty";

export class GpxParseError extends Error {
  readonly code: GpxErrorCode;

  constructor(code: GpxErrorCode) {
    super(`GPX parse failed: ${code}`);
    this.name = "GpxParseError";
    this.code = code;
  }
}
