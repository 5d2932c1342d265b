// Starts to record before there is a position, and puts the phone away at once.
import { back, leaveApp, press, returnToApp, see, switchSignal, wait, walk } from "../person.ts";

export default async function () {
  switchSignal(false);
  await press("Skip");
  await press("Actions");
  await press("Record trail");
  await press(/^Recording trail/);
  see("Waiting for GPS to stabilize…");
  await back();
  leaveApp();
  await wait(60);
  switchSignal(true);
  await walk(300);
  returnToApp();
  await press(/^Recording trail/);
  await press("Stop and save");
  await press("Stop");
  see(/^New, New Trail, trail 0\.3 km/);
}
