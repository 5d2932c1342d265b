// Starts a recording on a new phone whose location is off. The phone asks for the permission once it is on.
import {
  allow,
  leaveApp,
  press,
  returnToApp,
  revokePermissions,
  see,
  switchLocation,
  wait,
} from "../person.ts";

export default async function () {
  revokePermissions();
  switchLocation(false);
  await press("Skip");
  await press("Actions");
  await press("Record trail");
  await press("Open Settings");
  leaveApp();
  switchLocation(true);
  returnToApp();
  await wait(1);
  await allow();
  await press("Not now"); // Without notifications.
  see(/^Recording trail/);
}
