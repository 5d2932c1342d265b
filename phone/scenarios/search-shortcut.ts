// Saves places found by the launcher's shortcut, with screens below that have no form for new pins.
import { chooseShortcut, markSpot, press, see, type } from "../person.ts";

async function saveFound(name: string): Promise<void> {
  await chooseShortcut("search");
  await type("Search for a place", name);
  await press(new RegExp(`^${name}, `));
  await press("Save as pin");
  await press(/^Save Location/);
}

export default async function () {
  await press("Skip");
  await press(/^Settings/);
  await saveFound("Berlin");
  see(/^New, Berlin/);
  await markSpot("Camp");
  await press(/^New, Camp/);
  await press("Navigate");
  await saveFound("Potsdam");
  see(/^New, Potsdam/);
}
