// Marks a spot and is led back to it, with the arrow and the map. The launcher's shortcut to the map
// ends the guidance, and marks the user's own place.
import {
  back,
  buttons,
  chooseShortcut,
  dragMap,
  leaveApp,
  markSpot,
  press,
  pressMarkers,
  returnToApp,
  see,
  staysOn,
  switchSignal,
  texts,
  turnTo,
  wait,
  walk,
} from "../person.ts";

/** Out of the pocket, the phone only needs some seconds for an accurate position. */
function expectNoWarning() {
  const isWarning = (text: string) => /^(Weak GPS signal|The arc shows)/.test(text);
  const warning = [...texts(), ...buttons()].find(isWarning);
  if (warning) throw new Error(`Shown too early: ${warning}`);
}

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

  leaveApp();
  switchSignal(false);
  await wait(90);
  returnToApp();
  await wait(4);
  expectNoWarning();
  switchSignal(true, 40);
  await wait(4);
  expectNoWarning();
  await wait(3);
  see(/^Weak GPS signal/);
  switchSignal(true);

  await walk(300);
  see("You're here");
  await chooseShortcut("mark-on-map");
  see("Close the location picker");
  await back();
  // Without the picker, the map's pins can be pressed.
  await dragMap();
  await pressMarkers();
  await press("Cancel");
  await press(/^Settings/);
  if (staysOn()) throw new Error("The guidance goes on behind the tabs");

  // Without a recent position, the form measures the place. It doesn't take the centre of the dragged map.
  switchSignal(false);
  await wait(11 * 60);
  await chooseShortcut("mark-on-map");
  await press(/^Mark this location/);
  see("Paste Coordinates");
}
