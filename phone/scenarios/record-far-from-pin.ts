// Walks on while the app asks whether a recording should start from a pin.
import { leaveApp, markSpot, press, returnToApp, see, wait, walk } from "../person.ts";

export default async function () {
  await press("Skip");
  await markSpot("Car");
  await press("Actions");
  await press("Record trail");
  see("Start from this pin?");
  leaveApp();
  await walk(500);
  returnToApp();
  await wait(2);
  await press("Start here");
  await walk(300);
  await press(/^Recording trail/);
  await press("Stop and save");
  await press("Stop");
  see(/^New, New Trail, trail 0\.3 km/);
}
