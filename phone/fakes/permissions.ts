// The phone's permissions. Android asks for one at a time and cancels further requests. React Native
// passes a result only to whoever asked last, so Expo's modules wait for each other.
import { moveApp } from "./appState.ts";

/** Expo modules whose permission the user has yet to decide on; all others have theirs. */
const undecided = new Set<string>();
let question: { module: string; done: () => void } | null = null;
let lastRequest = Promise.resolve();

export const isGranted = (module: string) => !undecided.has(module);

/** As when the user allowed them only this time. A real phone ends the app's process, too. */
export const revokePermissions = () =>
  void undecided.add("ExpoLocation").add("ExpoNotificationPermissionsModule");

/** A request by React Native's `PermissionsAndroid`, which doesn't wait for an open one. */
export async function request(module: string): Promise<void> {
  if (isGranted(module)) return;
  if (question) {
    // This request is cancelled, and the result of the open one gets lost.
    question.done = () => {};
    return;
  }
  moveApp(false);
  await new Promise<void>((done) => void (question = { module, done }));
}

/** A request by an Expo module, which waits for earlier ones. */
export const requestInTurn = (module: string) =>
  (lastRequest = lastRequest.then(() => request(module)));

export function grant(): void {
  if (!question) throw new Error("The phone asks for no permission");
  const { module, done } = question;
  question = null;
  undecided.delete(module);
  moveApp(true);
  done();
}
