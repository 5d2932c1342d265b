// Starts to record while the phone's location is off, and switches it on later.
import { leaveApp, press, returnToApp, see, switchLocation, wait, walk } from "../person.ts";

export default async function () {
  await press("Skip");
  switchLocation(false);
  await press("Actions");
  await press("Record trail");
  switchLocation(true);
  await wait(10);
  leaveApp();
  await walk(600);
  returnToApp();
  await press(/^Recording trail/);
  await press("Stop and save");
  await press("Stop");
  see(/^New, New Trail, trail 0\.6 km/);
}
