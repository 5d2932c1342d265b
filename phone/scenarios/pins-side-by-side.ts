// Two pins lie so close that their markers overlap, and so do places found by the search. A press
// opens the one under the finger.
import {
  back,
  dragMap,
  markSpot,
  open,
  press,
  pressMarkers,
  see,
  turnTo,
  type,
  walk,
} from "../person.ts";

export default async function () {
  await press("Skip");
  await markSpot("Car");
  await walk(100);
  await markSpot("Hut");
  await press(/^Map/);
  await dragMap();
  await pressMarkers();
  see("Hut");
  await back();
  turnTo(180);
  await walk(100);
  await pressMarkers();
  see("Car");
  await back();

  await open("search");
  await type("Search for a place", "bakery");
  // At the second place found.
  await pressMarkers("search-shop", [13.4066, 52.5168]);
  see("Save as pin");
  see(/^Kirchallee 21/);
}
