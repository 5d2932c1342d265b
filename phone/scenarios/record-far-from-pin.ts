// Walks on while the app asks whether a recording should start from a pin.
import { leaveApp, markSpot, press, returnToApp, see, switchSignal, walk } from "../person.ts";

export default async function () {
  await press("Skip");
  await markSpot("Car");
  await press("Actions");
  await press("Record trail");
  see("Start from this pin?");
  leaveApp();
  await walk(500);
  // The first position after the return is late.
  switchSignal(false);
  returnToApp();
  await press("Start here");
  switchSignal(true);
  await walk(300);
  await press(/^Recording trail/);
  await press("Stop and save");
  await press("Stop");
  see(/^New, New Trail, trail 0\.3 km/);
}
