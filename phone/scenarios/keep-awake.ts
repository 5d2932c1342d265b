// The compass keeps the screen on, also after the app was swiped away and opened again.
import { closeWindow, openWindow, press, staysOn } from "../person.ts";

export default async function () {
  await press("Skip");
  await press(/^Compass/);
  await closeWindow();
  await openWindow();
  await press(/^Compass/);
  if (!staysOn()) throw new Error("The screen goes dark on the compass");
}
