// Every quick press counts, a double tap opens a menu once, and one press on "back" goes back.
import { back, chooseShortcut, open, press, see, type, wait } from "../person.ts";

async function pressQuickly(label: string, times: number): Promise<void> {
  const presses: Promise<void>[] = [];
  for (let count = 0; count < times; count++) {
    presses.push(press(label));
    await wait(0.1);
  }
  await Promise.all(presses);
}

export default async function () {
  await press("Skip");
  await pressQuickly("Actions", 2);
  see("Mark location");
  await press(/^Settings/);
  await back();
  // The menu is still open.
  see("Mark location");
  await press("Mark location");
  await open("units");
  await back();
  // The sheet is still open, too.
  see(/^Save Location/);
  await type("Location name", "Camp");
  await chooseShortcut("search");
  await type("Search for a place", "Berlin");
  await press(/^Berlin, /);
  await press("Save as pin");
  // The place found waits until this pin is saved.
  await press(/^Save Location/);
  await press(/^Save Location/);
  see(/^New, Berlin/);
  see(/^New, Camp/);
  await press(/^Map/);
  for (const label of ["Actions", "Build a trail", "Begin trail"]) await press(label);
  for (let count = 0; count < 4; count++) await press(/^Add point/);
  see("Save trail, 5 points");
  await pressQuickly("Remove point", 3);
  see("Save trail, 2 points");
}
