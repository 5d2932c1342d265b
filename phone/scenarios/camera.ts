// The system closes the app's window while the camera takes another photo, first of a new pin and then of
// the saved one.
import { closeWindow, openWindow, press, see, type } from "../person.ts";

export default async function () {
  await press("Skip");
  await press("Actions");
  await press("Mark location");
  await type("Location name", "Camp");
  await press("Photo");
  await press("Take a photo of this location");
  await press("Replace the photo");
  await closeWindow();
  await openWindow();
  await press("Photo");
  // The first photo is still there.
  await press("Remove the photo");
  await press(/^Save Location/);
  await press(/^New, Camp/);
  await press("Edit");
  await type("Location name", "Old camp");
  await press("Photo");
  await press("Take a photo of this location");
  await closeWindow();
  await openWindow();
  await press("Save");
  see(/^Old camp/);
}
