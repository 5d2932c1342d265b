// What people do with the phone: scenarios are written with these functions.
import { moveApp } from "./fakes/appState.ts";
import { app, time, wait } from "./fakes/clock.ts";
import { device, endServiceOfWindow } from "./fakes/device.ts";
import { callable, emitDeviceEvent } from "./fakes/events.ts";
import { expoModules } from "./fakes/expo.ts";
import { display } from "./fakes/keepAwake.ts";
import { requests } from "./fakes/network.ts";
import { grant, revokePermissions } from "./fakes/permissions.ts";
import { note } from "./fakes/problems.ts";
import {
  areScrollViewsBlocked,
  closeViews,
  isDialog,
  isMap,
  SCREEN,
  send,
  sendTouch,
  textOf,
  type View,
  viewsInSight,
} from "./fakes/views.ts";

export { requests, revokePermissions, wait };

const METRES_PER_DEGREE = 111_195;
const WALK_MPS = 1.5;

const isText = ({ viewName }: View) => viewName === "RCTText";
const isButton = ({ props }: View) => Boolean(props.onClick);
const isField = ({ viewName }: View) => viewName === "AndroidTextInput";

const textsIn = (view: View): string[] =>
  isText(view) ? [textOf(view)] : view.children.flatMap(textsIn);

/** What a screen reader says. */
const labelOf = (view: View) =>
  String(view.props.accessibilityLabel ?? textsIn(view).join(" ").trim());

type Label = string | RegExp;

/** The topmost view with this label; throws if there is none. */
function find(isWanted: (view: View) => boolean, label: Label): View {
  const views = viewsInSight().filter(isWanted);
  const found = views.findLast((view) =>
    typeof label === "string" ? labelOf(view) === label : label.test(labelOf(view)),
  );
  if (found) return found;
  const others = views.map(labelOf).filter(Boolean).join(" | ");
  throw new Error(`Nothing here is called ${label}, only: ${others}`);
}

/** The texts on the screen, without icons, which are glyphs of a font. */
export const texts = () =>
  viewsInSight()
    .filter(isText)
    .map(textOf)
    .filter((text) => /[\p{L}\p{N}]/u.test(text));

export const buttons = () => viewsInSight().filter(isButton).map(labelOf).filter(Boolean);

/** Fails unless a text or button on the screen is called so. */
export const see = (label: Label) => void find((view) => isText(view) || isButton(view), label);

/** Fails unless TalkBack can focus a view with this label. */
export const hear = (label: Label) => void find(({ props }) => props.accessible === true, label);

const MIDDLE = { pageX: SCREEN.width / 2, pageY: SCREEN.height / 2 };

/** Sends a touch of one finger. Android measures `locationX` from the view under the finger. */
function touch(
  view: View,
  name: "Start" | "Move" | "End" | "Cancel",
  place = MIDDLE,
  locationX = 5,
) {
  const finger = { identifier: 0, target: view.tag, timestamp: time(), locationY: 5, ...place };
  const event = { ...finger, locationX };
  const touches = name === "Start" || name === "Move" ? [event] : [];
  const payload = { ...event, changedTouches: [event], touches, targetTouches: touches };
  sendTouch(view, `topTouch${name}`, payload);
}

export async function press(label: Label): Promise<void> {
  const view = find(isButton, label);
  note(`after a press on ${label}`);
  touch(view, "Start");
  await wait(0.06);
  touch(view, "End");
  await wait(1);
}

/** Drags a slider from its middle, on a page that scrolls. The finger ends on the view below. */
export async function slide(label: Label, toX: number): Promise<void> {
  const view = find(({ props }) => props.accessibilityRole === "adjustable", label);
  note(`after dragging ${label}`);
  touch(view, "Start", MIDDLE, MIDDLE.pageX);
  await wait(0.06);
  const below = { pageX: toX, pageY: MIDDLE.pageY + 60 };
  if (areScrollViewsBlocked()) {
    touch(view, "Move", below);
    touch(view, "End", below);
  } else touch(view, "Cancel");
  await wait(1);
}

let changes = 0;
export async function type(label: Label, text: string): Promise<void> {
  const field = find(isField, label);
  changes += 1;
  send(field, "topFocus");
  send(field, "topChange", { text, eventCount: changes });
  await wait(1);
}

/** Saves a pin at the current position. */
export async function markSpot(name: string): Promise<void> {
  await press("Actions");
  await press("Mark location");
  await type("Location name", name);
  await press(/^Save Location/);
}

/** Opens a screen by its link. */
export async function open(route: string): Promise<void> {
  note(`after opening ${route}`);
  const url = `pellmora://${route}`;
  expoModules.ExpoLinking!.emit("onURLReceived", { url });
  emitDeviceEvent("url", { url });
  await wait(1.5);
}

export async function back(): Promise<void> {
  const dialog = viewsInSight().find(isDialog);
  if (dialog) send(dialog, "topRequestClose");
  else emitDeviceEvent("hardwareBackPress");
  await wait(0.7);
}

/** Drags the map, if there is one. */
export async function dragMap(): Promise<void> {
  const map = viewsInSight().findLast(isMap);
  if (!map) return;
  const { longitude, latitude } = device;
  const center = [longitude + 0.01, latitude + 0.01];
  const bounds = [longitude - 0.1, latitude - 0.1, longitude + 0.1, latitude + 0.1];
  const region = { center, bounds, zoom: 14, bearing: 0, pitch: 0, userInteraction: true };
  for (const event of ["topRegionWillChange", "topRegionIsChanging", "topRegionDidChange"]) {
    send(map, event, region);
  }
  await wait(1);
}

/**
 * Presses the map where markers of one kind overlap: the map engine reports the press to the oldest
 * one. The default place is the phone's position.
 */
export async function pressMarkers(
  kind = "pins",
  lngLat = [device.longitude, device.latitude],
): Promise<void> {
  const markers = viewsInSight().filter(({ props }) => String(props.id).startsWith(`pm-${kind}-`));
  const [oldest] = markers.sort((a, b) => a.tag - b.tag);
  if (!oldest) throw new Error(`There are no ${kind} on the map`);
  note(`after a press on ${kind}`);
  send(oldest, "topPress", { lngLat });
  await wait(1);
}

/** Walks ahead, in the direction in which the phone is held. */
export async function walk(metres: number): Promise<void> {
  const heading = (device.heading * Math.PI) / 180;
  const step = WALK_MPS / METRES_PER_DEGREE;
  device.speed = WALK_MPS;
  for (let walked = 0; walked < metres; walked += WALK_MPS) {
    device.latitude += step * Math.cos(heading);
    device.longitude += (step * Math.sin(heading)) / Math.cos((device.latitude * Math.PI) / 180);
    await wait(1);
  }
  device.speed = 0;
}

export const loseCompass = () => void (device.hasCompass = false);

export const turnTo = (headingDeg: number) => void (device.heading = headingDeg);

/** Whether the screen stays on by itself. */
export const staysOn = () => display.staysOn;

export const switchLocation = (isOn: boolean) => void (device.isLocationOn = isOn);

/** Without a signal, the location is on, but there are no positions. */
export const switchSignal = (isThere: boolean, accuracy = 5) =>
  void Object.assign(device, { hasSignal: isThere, accuracy });

/** Changes battery settings that interrupt a recording. */
export const setBattery = (
  settings: Partial<Pick<typeof device, "isBackgroundRestricted" | "isLocationOffWithScreen">>,
) => void Object.assign(device, settings);

/** Allows what the phone asks for; fails if it asks for nothing. */
export async function allow(): Promise<void> {
  grant();
  await wait(1);
}

/** Another app comes to the front, or the screen goes dark. */
export const leaveApp = () => moveApp(false);
export const returnToApp = () => moveApp(true);

/** Chooses a shortcut on the launcher's icon of the app. */
export async function chooseShortcut(id: string): Promise<void> {
  leaveApp();
  device.shortcut = id;
  returnToApp();
  expoModules.PellmoraShortcut!.emit("onShortcut", {});
  await wait(1);
}

let root = 1;

export async function openWindow(): Promise<void> {
  display.hasWindow = true;
  if (!app.isInFront) returnToApp();
  const options = { rootTag: root, initialProps: {}, fabric: true };
  const registry = Reflect.get(globalThis, "RN$AppRegistry") ?? callable("AppRegistry");
  registry.runApplication("main", options, 3);
  await wait(3);
}

/** Swipes the app away. Its process lives on while it records. */
export async function closeWindow(): Promise<void> {
  leaveApp();
  Object.assign(display, { hasWindow: false, staysOn: false });
  Reflect.get(globalThis, "RN$stopSurface")(root);
  closeViews(root);
  endServiceOfWindow();
  root += 10;
  await wait(1);
}
