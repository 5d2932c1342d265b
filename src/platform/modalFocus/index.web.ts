import { isReachable } from "@/platform/isReachable";
import { guardLayers } from "./browserBack";
import type { ModalFocus } from "./types";

const FOCUSABLE =
  'a[href], button:not(:disabled), input:not(:disabled), textarea:not(:disabled), [tabindex="0"]';

/** Interval and number of focus checks after a layer closes. */
const LOOK_MS = 200;
const LOOKS = 10;

/** Open layers, topmost last. */
const layers: { layer: HTMLElement; onEscape: () => void }[] = [];

const guardBack = guardLayers(
  () => layers.length,
  () => layers.at(-1)?.onEscape(),
);

/**
 * Whether the focus is lost: on nothing, on an element hidden from screen readers such as a
 * backdrop, or in a modal window that is closing.
 */
function isFocusLost(focused: Element | null): boolean {
  if (!focused || focused === document.body || focused.closest("[aria-hidden=true]")) return true;
  const modal = focused.closest("[aria-modal]");
  return modal !== null && !layers.some(({ layer }) => modal.contains(layer));
}

type Place = () => HTMLElement | undefined;

/**
 * Returns a function that finds where to restore the focus: the control itself or, if it was
 * removed, the next focusable element, else the previous one. Skips text fields as replacements,
 * since they would open a phone's keyboard. Finds nothing once another page is open, which has a
 * focus of its own.
 */
function placeOf(control: Element | null): Place {
  if (!(control instanceof HTMLElement) || control === document.body) return () => undefined;
  const modal = control.closest("[aria-modal]");
  const stops = [...document.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
    (stop) => stop.closest("[aria-modal]") === modal,
  );
  const page = location.pathname;
  const index = stops.indexOf(control);
  const near = index < 0 ? [] : [...stops.slice(index + 1), ...stops.slice(0, index).reverse()];
  return () => {
    if (location.pathname !== page) return;
    if (control.isConnected) return control;
    return near.find((stop) => isReachable(stop) && !stop.matches("input, textarea"));
  };
}

/**
 * Checks and restores the focus for a while after a layer closes: it can get lost again when a
 * modal window or the focused element is removed after its closing animation.
 */
function keepFocus(before: Place, looks: number): void {
  setTimeout(() => {
    const focused = document.activeElement;
    const place = before();
    if (!isFocusLost(focused) && focused !== place) return;
    if (focused === document.body && place && isReachable(place))
      place.focus({ preventScroll: true });
    if (looks > 1) keepFocus(before, looks - 1);
  }, LOOK_MS);
}

export const holdFocus: ModalFocus["holdFocus"] = ({ view: layer, name, onEscape }) => {
  if (!(layer instanceof HTMLElement)) return () => {};
  const opener = document.activeElement;
  const before = placeOf(opener);
  const entry = { layer, onEscape };
  layers.push(entry);
  guardBack();
  // Modal windows have their own label. Other layers get the given name, or else the label of the
  // control that opened them.
  if (!layer.closest("[aria-modal]")) {
    layer.role = "group";
    layer.ariaLabel = name ?? opener?.ariaLabel ?? null;
  }
  layer.tabIndex = -1;
  layer.style.outline = "none";
  // Deferred so that a modal window opening with the layer can first record the previous focus.
  queueMicrotask(() => {
    if (layers.includes(entry)) layer.focus({ preventScroll: true });
  });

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
    layers.splice(layers.indexOf(entry), 1);
    const focused = document.activeElement;
    if (!isFocusLost(focused) && !layer.contains(focused)) return;
    before()?.focus({ preventScroll: true });
    keepFocus(before, LOOKS);
  };
};
