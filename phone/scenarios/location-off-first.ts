// Asks for the location permission once the location is on, if it was off at the first start.
import { allow, press, revokePermissions, switchLocation, wait } from "../person.ts";

export default async function () {
  revokePermissions();
  switchLocation(false);
  await press("Skip");
  await wait(5);
  switchLocation(true);
  await wait(5);
  await allow();
}
