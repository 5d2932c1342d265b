// Restores a backup from the cloud.
import { back, open, press, see, type } from "../person.ts";

export default async function () {
  await press("Skip");
  await press("Actions");
  await press("Mark location");
  await type("Location name", "Car");
  await press(/^Save Location/);
  await open("cloud-backup");
  await press(/^Back up to the cloud/);
  await press("Ann, ann@example.org");
  see("just now");
  // From now on the backup stays as it is.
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
