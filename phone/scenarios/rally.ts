// Shares the position with a rally in the background, also after the app was swiped away and opened
// again.
import {
  closeWindow,
  leaveApp,
  open,
  openWindow,
  press,
  requests,
  returnToApp,
  see,
  walk,
} from "../person.ts";

const countPositions = () => requests.filter((request) => request.includes("/positions/")).length;

async function walkInBackground() {
  leaveApp();
  const before = countPositions();
  await walk(300);
  if (countPositions() === before) throw new Error("The rally got no position");
  returnToApp();
}

export default async function () {
  await press("Skip");
  await press("Actions");
  await press("Start or join a rally");
  await press("Start");
  await press("Ann, ann@example.org");
  if (!requests.some((request) => request.includes("/pushTokens/"))) {
    throw new Error("Nobody can wake this phone");
  }
  await walkInBackground();
  await closeWindow();
  await openWindow();
  await walkInBackground();
  await open("rally-map");
  see("No one else has shared a position yet");
}
