/*
 * Checks the limit of the session cache and which entries it drops.
 */
import { expect, test } from "vitest";
import type { Geocache } from "@/geocaching/model/geocache";
import { forgetAll, recall, remember, sessionSize } from "./resultCache";

const cache = (number: number) => ({ uid: `${number}` }) as Geocache;

test("200 caches are kept, those remembered last", () => {
  remember(Array.from({ length: 200 }, (_, i) => cache(i)));
  // Remembering 0 again moves it to the end, so 200 pushes out 1.
  remember([cache(0), cache(200)]);
  expect(sessionSize()).toBe(200);
  expect(["0", "1", "200"].map((uid) => recall(uid)?.uid)).toEqual(["0", undefined, "200"]);
  forgetAll();
  expect(recall("0")).toBeNull();
});
