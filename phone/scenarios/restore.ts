// Restores a backup from the cloud while switching it on. Signing out switches it off again, also for the
// next account.
import { back, markSpot, open, press, see } from "../person.ts";

export default async function () {
  await press("Skip");
  await markSpot("Car");
  await open("cloud-backup");
  await press(/^Back up to the cloud/);
  await press("Ann, ann@example.org");
  see("just now");
  // Switched off, so that the backup keeps the pin that is deleted next.
  await press(/^Back up to the cloud/);
  await back();
  await press(/^New, Car/);
  await press("Edit");
  await press("Move to Trash");
  await open("trash");
  await press("Empty Trash");
  await press("Empty Trash");
  await back();
  see("No pins yet");
  await open("cloud-backup");
  await press(/^Back up to the cloud/);
  await press("Restore");
  await press("OK");
  await back();
  see(/^New, Car/);
  await press(/^Settings/);
  await press("Cloud Backups, On");
  await press("Sign out");
  await back();
  await press("Locations page");
  await press("Actions");
  await press("Start or join a rally");
  await press("Start");
  await press("Bob, bob@example.org");
  await back();
  await press("Later");
  await press(/^Settings/);
  see("Cloud Backups, Off");
}
