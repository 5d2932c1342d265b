// Records a walk in the background, and after the app was swiped away.
import { closeWindow, leaveApp, openWindow, press, see, walk } from "../person.ts";

export default async function () {
  await press("Skip");
  await press("Actions");
  await press("Record trail");
  await walk(100);
  leaveApp();
  await walk(200);
  await closeWindow();
  await walk(300);
  await openWindow();
  await press(/^Recording trail/);
  await press("Stop and save");
  await press("Stop");
  see(/^New, New Trail, trail 0\.6 km/);
}
