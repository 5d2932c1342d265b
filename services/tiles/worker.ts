/*
 * Makes tiles in a worker thread. An order names its maker by kind, and the delivery repeats the
 * order's id with either the bytes or an error text, so a failing maker still gets a reply sent.
 */
import { parentPort } from "node:worker_threads";
import { makeTerrain } from "./terrain.ts";
import { makeTile } from "./makeTile.ts";

const MAKERS = { tiles: makeTile, terrain: makeTerrain };

export type Order = { id: number; kind: keyof typeof MAKERS; z: number; x: number; y: number };

export type Delivery = { id: number; bytes?: Uint8Array; error?: string };

parentPort?.on("message", ({ id, kind, z, x, y }: Order) => {
  try {
    parentPort?.postMessage({ id, bytes: MAKERS[kind](z, x, y) } satisfies Delivery);
  } catch (error) {
    parentPort?.postMessage({ id, error: String(error) } satisfies Delivery);
  }
});
