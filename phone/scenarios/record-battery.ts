// Starts to record while battery settings would interrupt the recording.
import { press, see, setBattery, switchLocation, walk } from "../person.ts";

export default async function () {
  switchLocation(false);
  await press("Skip");
  setBattery({ isBackgroundRestricted: true, isLocationOffWithScreen: true });
  await press("Actions");
  await press("Record trail");
  see(/^Background activity is blocked/);
  await press("Later");
  see(/^Battery optimization is on/);
  await press("Later");
  await press("Cancel"); // The location is off.
  switchLocation(true);
  await walk(10);
  await press("Actions");
  await press("Record trail");
  see(/^Recording trail/);
}
