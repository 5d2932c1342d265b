// Restores a backup from the cloud.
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
  await press("Restore from backup");
  await press("Restore");
  await press("OK");
  await back();
  see(/^New, Car/);
}
