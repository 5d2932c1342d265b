// The system closes the app's window while another app is in front and a pin's form is open.
import { closeWindow, openWindow, press, see, type } from "../person.ts";

async function lookSomethingUp() {
  await closeWindow();
  await openWindow();
}

export default async function () {
  await press("Skip");
  await press("Actions");
  await press("Mark location");
  await lookSomethingUp();
  // An unchanged form doesn't open again.
  await press("Actions");
  await press("Mark location");
  await type("Location name", "Camp");
  await lookSomethingUp();
  // The place where the user left the app.
  see("52.52000, 13.40500");
  await press(/^Save Location/);
  await press(/^New, Camp/);
  await press("Edit");
  await type("Location name", "Old camp");
  await lookSomethingUp();
  await lookSomethingUp();
  await press("Save");
  await lookSomethingUp();
  see(/^Old camp/);
}
