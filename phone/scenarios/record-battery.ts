// Starts to record while battery settings would interrupt the recording, and the location is off.
import { leaveApp, press, returnToApp, see, setBattery, switchLocation, wait } from "../person.ts";

export default async function () {
  switchLocation(false);
  await press("Skip");
  setBattery({ isBackgroundRestricted: true, isLocationOffWithScreen: true });
  await press("Actions");
  await press("Record trail");
  see(/^Background activity is blocked/);
  await press("Fix now");
  // A minute away with no setting changed: the same question has to be there on return.
  leaveApp();
  await wait(60);
  returnToApp();
  await wait(1);
  see(/^Background activity is blocked/);
  await press("Fix now");
  leaveApp();
  // Only one of the two settings is lifted, so a question about the battery remains, but a
  // different one.
  setBattery({ isBackgroundRestricted: false });
  returnToApp();
  await wait(1);
  see(/^Battery optimization is on/);
  await press("Later");
  see("Location is turned off");
  await press("Open Settings");
  leaveApp();
  // The location was off from the start. Once it is on, the recording has to begin without another
  // press.
  switchLocation(true);
  returnToApp();
  await wait(1);
  see(/^Recording trail/);
}
