import { INPUT_METHOD_KEY } from "@/platform/controls/index.web";
import { isOnPage, isReachable } from "@/platform/isReachable";
import { getOpenPath } from "@/platform/pageFocus/index.web";
import { guardLayers } from "./browserBack";
import type { ModalFocus } from "./types";

const FOCUSABLE =
  'a[href], button:not(:disabled, [tabindex="-1"]), input:not(:disabled), textarea:not(:disabled), [tabindex="0"]';

/** Interval and number of focus checks after a layer closes or a key is pressed. */
const CHECK_INTERVAL_MS = 200;
const CHECKS = 10;

/** Open layers, topmost last. Those without an element only answer the back button. */
const layers: { layer: HTMLElement | null; onEscape: () => void }[] = [];

const guardBack = guardLayers(
  () => layers.length,
  () => layers.at(-1)?.onEscape(),
);

/** Whether the element is in a modal window that is closing. */
export function isClosing(element: Element): boolean {
  const modal = element.closest("[aria-modal]");
  return modal !== null && !layers.some(({ layer }) => modal.contains(layer));
}

/**
 * Whether the focus is lost: on nothing, on an element hidden from screen readers such as a
 * backdrop, or in a modal window that is closing.
 */
function isFocusLost(focused: Element | null): boolean {
  if (!focused || focused === document.body || focused.closest("[aria-hidden=true]")) return true;
  return isClosing(focused);
}

let lastPress: KeyboardEvent | undefined;

type Place = () => HTMLElement | undefined;

/**
 * Returns a function that finds where to restore the focus: the control itself or, if it was
 * removed, the next focusable element, else the previous one, in the smallest part of the page that
 * is left around it. Skips text fields as replacements,
 * since they would open a phone's keyboard. Finds nothing once another page is open, which has a
 * focus of its own.
 */
function placeOf(control: Element | null): Place {
  if (!(control instanceof HTMLElement) || control === document.body) return () => undefined;
  const modal = control.closest("[aria-modal]");
  const findStops = () =>
    [...document.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
      (stop) => stop.closest("[aria-modal]") === modal,
    );
  const stops = findStops();
  const page = getOpenPath();
  const isNext = (stop: HTMLElement) =>
    (control.compareDocumentPosition(stop) & Node.DOCUMENT_POSITION_FOLLOWING) > 0;
  const near = [
    ...stops.filter(isNext),
    ...stops.filter((stop) => stop !== control && !isNext(stop)).reverse(),
  ];
  const parents: Element[] = [];
  for (let at = control.parentElement; at; at = at.parentElement) parents.push(at);
  return () => {
    if (getOpenPath() !== page) return;
    if (control.isConnected) return control;
    const left = findStops().filter((stop) => isOnPage(stop) && !stop.matches("input, textarea"));
    const around = parents.find((part) => part.isConnected && left.some((s) => part.contains(s)));
    const inside = left.filter((stop) => around?.contains(stop));
    // All controls inside may be new.
    return near.find((stop) => inside.includes(stop)) ?? inside[0];
  };
}

/** Whether an open layer or a modal window, even a closing one, would take the focus back from the control. */
function isCovered(control: HTMLElement): boolean {
  const uppermost = [layers.at(-1)?.layer, [...document.querySelectorAll("[aria-modal]")].at(-1)];
  return uppermost.some((part) => part && !part.contains(control));
}

/**
 * Checks and restores the focus for a while: it can get lost again when a modal window or the
 * focused element is removed after its closing animation.
 */
function keepFocus(before: Place, checksLeft = CHECKS, since = lastPress): void {
  setTimeout(() => {
    // The next key may move the focus.
    if (since !== lastPress) return;
    const focused = document.activeElement;
    const place = before();
    if (!isFocusLost(focused) && focused !== place) return;
    if (focused === document.body && place && isReachable(place) && !isCovered(place))
      place.focus({ preventScroll: true });
    if (checksLeft > 1) keepFocus(before, checksLeft - 1, since);
  }, CHECK_INTERVAL_MS);
}

/** Restores the focus if the pressed control disappears, such as "Undo". */
function keepFocusAfterKey(press: KeyboardEvent): void {
  lastPress = press;
  const control = document.activeElement;
  const isField = control?.matches("input, textarea") === true;
  if (press.key !== "Enter" && (press.key !== " " || isField)) return;
  const place = placeOf(control);
  // A text field may drop the focus itself, to close the keyboard.
  keepFocus(() => (isField && control.isConnected ? undefined : place()));
}

/** Whether Escape is held down, and was pressed for the page. */
let isEscapeHeld = false;

function noteEscape({ key, keyCode, repeat }: KeyboardEvent): void {
  if (key === "Escape" && !repeat) isEscapeHeld = keyCode !== INPUT_METHOD_KEY;
}

/**
 * Layers and modal windows close when Escape is released. Its press may have been for an input method or,
 * if it didn't reach the page, for the browser's menu or file picker.
 */
function dropStrayEscape(event: KeyboardEvent): void {
  if (event.key !== "Escape") return;
  if (!isEscapeHeld) event.stopImmediatePropagation();
  isEscapeHeld = false;
}

export const installFocusKeeping: ModalFocus["installFocusKeeping"] = () => {
  document.addEventListener("keydown", keepFocusAfterKey, true);
  window.addEventListener("keydown", noteEscape, true);
  window.addEventListener("keyup", dropStrayEscape, true);
};

// Deferred so that a modal window opening with the layer can first record the previous focus.
export const focusLayer: ModalFocus["focusLayer"] = (view) =>
  queueMicrotask(() => {
    const open = layers.find(({ layer }) => layer === view);
    open?.layer?.focus({ preventScroll: true });
  });

export const holdFocus: ModalFocus["holdFocus"] = ({ view: layer, name, onEscape }) => {
  const entry = { layer: layer instanceof HTMLElement ? layer : null, onEscape };
  layers.push(entry);
  guardBack();
  const remove = () => void layers.splice(layers.indexOf(entry), 1);
  if (!(layer instanceof HTMLElement)) return remove;
  const opener = document.activeElement;
  const before = placeOf(opener);
  const hasWindow = Boolean(layer.parentElement?.closest("[aria-modal]"));
  // Modal windows have their own label. Other layers get the given name, or else the label of the
  // control that opened them.
  if (!layer.closest("[aria-modal]")) {
    layer.role = "group";
    layer.ariaLabel = name ?? opener?.ariaLabel ?? null;
  }
  layer.tabIndex = -1;
  layer.style.outline = "none";
  focusLayer(layer);

  /** Whether this layer is topmost and no modal window above it has the focus. */
  const isUppermost = () => {
    const focused = document.activeElement;
    return layers.at(-1) === entry && (isFocusLost(focused) || layer.contains(focused));
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Tab" || !isUppermost()) return;
    const stops = [...layer.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(isReachable);
    const focused = document.activeElement;
    const edge = event.shiftKey ? stops[0] : stops.at(-1);
    const inside = focused !== layer && layer.contains(focused);
    if (inside && focused !== edge) return;
    event.preventDefault();
    (event.shiftKey ? stops.at(-1) : stops[0])?.focus();
  };
  // On keyup, like modal windows: otherwise one press could close the layer and its window.
  const onKeyUp = (event: KeyboardEvent) => {
    if (event.key !== "Escape" || !isUppermost()) return;
    event.stopImmediatePropagation();
    onEscape();
  };
  window.addEventListener("keydown", onKeyDown, true);
  window.addEventListener("keyup", onKeyUp, true);

  return () => {
    window.removeEventListener("keydown", onKeyDown, true);
    window.removeEventListener("keyup", onKeyUp, true);
    remove();
    const focused = document.activeElement;
    if (!isFocusLost(focused) && !layer.contains(focused)) return;
    // A closing modal window would take the focus back, and a screen reader then reads all of it again.
    if (!hasWindow) before()?.focus({ preventScroll: true });
    keepFocus(before);
  };
};
