/*
 * Checks the age label at its edges and the complete status line for an idle and a busy service.
 * Times are plain numbers passed in, so no clock has to be faked.
 */
import { expect, test } from "vitest";
import type { LocationServiceStatus } from "@/location/background/service";
import { agoLabel, serviceText } from "./statusTexts";

// The first two ages lie on either side of the rounding step at 59,500 ms.
test.each([
  [59_400, "59s"],
  [59_600, "1m00s"],
  [307_000, "5m07s"],
  [10_800_000, "180m00s"],
  [-5000, "0s"],
])("an age of %d ms reads %s", (ms, text) => expect(agoLabel(ms)).toBe(text));

test("the location service's state is one line", () => {
  const idle: LocationServiceStatus = {
    running: true,
    consumers: [],
    applied: null,
    startedAt: 0,
    lastDeliveryAt: 0,
    deliveryCount: 0,
    fixCount: 0,
  };
  expect(serviceText(idle, 0)).toBe(
    "RUNNING · no consumers · 0 delivery(s), 0 fix(es) · never delivered · no applied request",
  );
  // 100,000 - 93,000 ms gives "7s", and 100,000 - 40,000 ms gives exactly 60 s, hence "1m00s".
  // `timeInterval` is left out, so it reads "none".
  const busy: LocationServiceStatus = {
    ...idle,
    consumers: ["trail", "rally"],
    startedAt: 40_000,
    lastDeliveryAt: 93_000,
    deliveryCount: 3,
    fixCount: 7,
    applied: { accuracy: 4, distanceInterval: 3, notificationTitle: "", notificationBody: "" },
  };
  expect(serviceText(busy, 100_000)).toBe(
    "RUNNING · trail+rally · 3 delivery(s), 7 fix(es) · last 7s ago · started 1m00s ago · acc 4 dist 3 time none",
  );
});
