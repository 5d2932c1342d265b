// A temporary pin expires while the app asks whether a recording should start from it.
import { leaveApp, press, returnToApp, see, type, wait, walk } from "../person.ts";

export default async function () {
  await press("Skip");
  await press("Actions");
  await press("Mark location");
  await type("Location name", "Tent");
  await press(/^Temporary/);
  await press(/^Save Location/);
  await press("Actions");
  await press("Record trail");
  leaveApp();
  await wait(25 * 3600);
  returnToApp();
  await wait(5);
  await press("Start here");
  await walk(300);
  await press(/^Recording trail/);
  await press("Stop and save");
  await press("Stop");
  see(/^New, New Trail, trail 0\.3 km/);
}
