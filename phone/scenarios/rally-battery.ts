// The question about the battery is still open when the rally ends, an hour later.
import { back, leaveApp, press, returnToApp, see, wait } from "../person.ts";

export default async function () {
  await press("Skip");
  await press("Actions");
  await press("Start or join a rally");
  for (let hours = 8; hours > 1; hours -= 1) await press("Decrease Hours");
  await press("Start");
  await press("Ann, ann@example.org");
  see(/^Battery optimization is on/);
  await back();
  see("Keep sharing your location");
  leaveApp();
  await wait(3600);
  returnToApp();
  await wait(1);
  see("That rally has ended.");
  await press("Actions");
  await press("Start or join a rally");
  await press("Start");
  await back();
  see(/^Waiting for others to join/);
}
