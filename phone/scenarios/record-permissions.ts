// Goes on with a recording after the app was closed and has to ask for two permissions again.
import { allow, closeWindow, openWindow, press, revokePermissions, see, walk } from "../person.ts";

export default async function () {
  await press("Skip");
  await press("Actions");
  await press("Record trail");
  await closeWindow();
  revokePermissions();
  await openWindow();
  await allow();
  await allow();
  await walk(300);
  see(/^New, New Trail, 0\.3 km/);
}
