// Two pins lie so close that their markers overlap. A press opens the one under the finger.
import { back, dragMap, markSpot, press, pressPins, see, turnTo, walk } from "../person.ts";

export default async function () {
  await press("Skip");
  await markSpot("Car");
  await walk(100);
  await markSpot("Hut");
  await press(/^Map/);
  await dragMap();
  await pressPins();
  see("Hut");
  await back();
  turnTo(180);
  await walk(100);
  await pressPins();
  see("Car");
}
