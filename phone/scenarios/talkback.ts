// TalkBack reads the heading of a pin's sheet, and what a small map shows.
import { hear, markSpot, open, press } from "../person.ts";

export default async function () {
  await press("Skip");
  await markSpot("Car");
  await press(/^New, Car/);
  hear(/Car/);
  await open("map-style");
  hear("Map preview around your position");
}
