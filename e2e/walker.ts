import type { CDPSession, Page } from "@playwright/test";
import { shorterTurn } from "@/geo/bearings";
import { getMagneticDeclination } from "@/geo/declination";
import { destinationPoint, distanceBetween, getBearing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { attitudeOf } from "./attitude";

/** All permissions, since granting some refuses the others. */
const PERMISSIONS = ["geolocation", "accelerometer", "gyroscope", "magnetometer"];
const FIX_INTERVAL_MS = 1000;
/** Readings are sent repeatedly, since the browser delivers each one only once. */
const ATTITUDE_INTERVAL_MS = 33;
const TURN_DEG_PER_S = 240;
const WALKING_MPS = 1.4;
const TILT_DEG = 30;
const EARTH_FIELD_UT = 48;

interface Start {
  at: LatLng;
  accuracyM?: number;
  /** Degrees from true north. */
  headingDeg?: number;
  attitudeIntervalMs?: number;
}

/**
 * Simulates a user with a phone through the browser's own sensors: a position each second, an
 * orientation thirty times a second.
 */
export class Walker {
  private at: LatLng;
  private accuracyM: number;
  private readonly attitudeIntervalMs: number;
  private headingDeg: number;
  /** Tilt of the phone: 0 lying flat, 90 upright. */
  private tiltDeg = TILT_DEG;
  private fieldUt = EARTH_FIELD_UT;
  private screenAngleDeg = 0;
  private hasSignal = true;
  private isGone = false;
  private way: { to: LatLng; speedMps: number; arrive: () => void } | null = null;

  private constructor(
    private readonly page: Page,
    private readonly devtools: CDPSession,
    start: Start,
  ) {
    this.at = start.at;
    this.accuracyM = start.accuracyM ?? 5;
    this.headingDeg = start.headingDeg ?? 0;
    this.attitudeIntervalMs = start.attitudeIntervalMs ?? ATTITUDE_INTERVAL_MS;
  }

  /** To be called before the page opens, since the app looks for sensors only once. */
  static async start(page: Page, start: Start): Promise<Walker> {
    await page.context().grantPermissions(PERMISSIONS);
    const walker = new Walker(page, await page.context().newCDPSession(page), start);
    for (const type of ["absolute-orientation", "magnetometer"] as const) {
      await walker.devtools.send("Emulation.setSensorOverrideEnabled", { enabled: true, type });
    }
    page.once("close", () => (walker.isGone = true));
    void walker.repeat(FIX_INTERVAL_MS, () => walker.stepAndReport());
    void walker.repeat(walker.attitudeIntervalMs, () => walker.reportAttitude());
    return walker;
  }

  /** Moves in real time and resolves on arrival; a higher speed saves time. */
  walkTo(to: LatLng, { speedMps = WALKING_MPS } = {}): Promise<void> {
    return new Promise((arrive) => {
      this.way = { to, speedMps, arrive };
    });
  }

  /** Turns the phone, the short way round. */
  async turnTo(headingDeg: number, { degPerS = TURN_DEG_PER_S } = {}): Promise<void> {
    this.screenAngleDeg = await this.page.evaluate(() => screen.orientation.angle);
    const turnDeg = shorterTurn(this.headingDeg, headingDeg);
    const steps = Math.ceil(Math.abs(turnDeg) / ((degPerS * ATTITUDE_INTERVAL_MS) / 1000));
    const fromDeg = this.headingDeg;
    for (let step = 1; step <= steps; step++) {
      this.headingDeg = (fromDeg + (turnDeg * step) / steps + 360) % 360;
      await this.wait(this.attitudeIntervalMs);
    }
    await this.wait(2 * this.attitudeIntervalMs);
  }

  raiseTo(tiltDeg: number): void {
    this.tiltDeg = tiltDeg;
  }

  /** Sets the strength of the magnetic field, for instance of a magnet. */
  feelField(fieldUt = EARTH_FIELD_UT): void {
    this.fieldUt = fieldUt;
  }

  wait(ms: number): Promise<void> {
    return this.page.waitForTimeout(ms);
  }

  async loseSignal(): Promise<void> {
    this.hasSignal = false;
    await this.devtools.send("Emulation.setGeolocationOverride", {});
  }

  /** The next position comes within a second. */
  findSignal(accuracyM = this.accuracyM): void {
    this.accuracyM = accuracyM;
    this.hasSignal = true;
  }

  private async repeat(intervalMs: number, report: () => Promise<void>): Promise<void> {
    while (!this.isGone) {
      const next = new Promise((resolve) => setTimeout(resolve, intervalMs));
      try {
        await report();
      } catch (error) {
        if (this.isGone || this.page.isClosed()) return;
        throw error;
      }
      await next;
    }
  }

  private async stepAndReport(): Promise<void> {
    const { at, way } = this;
    let motion = { speed: 0 } as { speed: number; heading?: number };
    if (way) {
      const leftM = distanceBetween(at, way.to);
      const stepM = Math.min(leftM, (way.speedMps * FIX_INTERVAL_MS) / 1000);
      const heading = getBearing(at.latitude, at.longitude, way.to.latitude, way.to.longitude);
      this.at =
        stepM < leftM ? destinationPoint(at.latitude, at.longitude, heading, stepM) : way.to;
      motion = { speed: (stepM * 1000) / FIX_INTERVAL_MS, heading };
    }
    if (this.hasSignal) {
      await this.devtools.send("Emulation.setGeolocationOverride", {
        latitude: this.at.latitude,
        longitude: this.at.longitude,
        accuracy: this.accuracyM,
        ...motion,
      });
    }
    if (way && this.at === way.to && this.way === way) {
      this.way = null;
      way.arrive();
    }
  }

  private async reportAttitude(): Promise<void> {
    const declinationDeg = getMagneticDeclination(this.at.latitude, this.at.longitude);
    const quaternion = attitudeOf(
      this.headingDeg - declinationDeg,
      this.tiltDeg,
      this.screenAngleDeg,
    );
    await Promise.all([
      this.devtools.send("Emulation.setSensorOverrideReadings", {
        type: "absolute-orientation",
        reading: { quaternion },
      }),
      this.devtools.send("Emulation.setSensorOverrideReadings", {
        type: "magnetometer",
        reading: { xyz: { x: 0, y: this.fieldUt, z: 0 } },
      }),
    ]);
  }
}
