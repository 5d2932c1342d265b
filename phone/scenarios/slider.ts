// A slider on a scrolling page keeps the touch, and its value, when the finger leaves it.
import { open, press, see, slide } from "../person.ts";

export default async function () {
  await press("Skip");
  await open("compass-pins");
  await slide("Pin range", 10);
  see(/^Pin range · 1 km/);
  await slide("Pin range", 350);
  see(/^Pin range · Unlimited/);
}
