/*
 * Moves the app to the front or background, then announces the state just set.
 */
import { app } from "./clock.ts";
import { emitDeviceEvent } from "./events.ts";

export const appState = () => ({ app_state: app.isInFront ? "active" : "background" });

export function moveApp(toFront: boolean): void {
  app.isInFront = toFront;
  emitDeviceEvent("appStateDidChange", appState());
}
