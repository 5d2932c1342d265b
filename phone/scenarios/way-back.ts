// Marks a spot and is led back to it, with the arrow and the map. The launcher's shortcut to the map
// ends the guidance.
import {
  chooseShortcut,
  dragMap,
  markSpot,
  press,
  see,
  staysOn,
  turnTo,
  wait,
  walk,
} from "../person.ts";

export default async function () {
  await press("Skip");
  await markSpot("Car");
  await walk(300);
  await press(/^New, Car/);
  see("Made-up weather, for trying the app");
  await press("Navigate");
  // The note can't be closed at once.
  await wait(6);
  await press("Got it");
  see(/^0\.3 kilometers behind/);
  turnTo(180);
  await wait(3);
  see(/^0\.3 kilometers ahead/);
  await press("Map");
  await press("Follow my position");
  await dragMap();
  await press("Show the whole way");
  await press("Arrow");
  await walk(300);
  see("You're here");
  await chooseShortcut("mark-on-map");
  await press("Close the location picker");
  await press(/^Settings/);
  if (staysOn()) throw new Error("The guidance goes on behind the tabs");
}
