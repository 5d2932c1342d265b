// The system closes the app's window while the camera takes a photo of a new pin.
import { closeWindow, openWindow, press, see, type } from "../person.ts";

export default async function () {
  await press("Skip");
  await press("Actions");
  await press("Mark location");
  await type("Location name", "Camp");
  await press("Photo");
  await press("Take a photo of this location");
  await closeWindow();
  await openWindow();
  await press(/^Save Location/);
  see(/^New, Camp/);
}
