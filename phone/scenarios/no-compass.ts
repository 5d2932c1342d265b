// On a phone without a compass, the arrow shows while its owner walks.
import { loseCompass, markSpot, press, see, turnTo, wait, walk } from "../person.ts";

const NOTE = "This device doesn't have a compass (magnetometer).";

export default async function () {
  loseCompass();
  await press("Skip");
  await markSpot("Car");
  await walk(300);
  await wait(6);
  await press(/^New, Car/);
  await press("Navigate");
  // The note about magnets can't be closed at once.
  await wait(6);
  await press("Got it");
  for (const [headingDeg, direction] of [
    [90, "to the right"],
    [180, "ahead"],
  ] as const) {
    see(NOTE);
    turnTo(headingDeg);
    await walk(3);
    see(new RegExp(`^0\\.3 kilometers ${direction}`));
    await wait(3);
    see(new RegExp(`^0\\.3 kilometers ${direction}`));
    await wait(4);
    see("0.3 kilometers");
  }
}
