import { guardLayers } from "./browserBack";
import type { ModalFocus } from "./types";

const FOCUSABLE =
  'a[href], button:not(:disabled), input:not(:disabled), textarea:not(:disabled), [tabindex="0"]';

/** How often, and how many times, a closed layer looks whether the focus has found its place. */
const LOOK_MS = 200;
const LOOKS = 10;

/** The open layers, the uppermost last. */
const layers: { layer: HTMLElement; onEscape: () => void }[] = [];

const guardBack = guardLayers(
  () => layers.length,
  () => layers.at(-1)?.onEscape(),
);

/**
 * Nowhere, on what only a finger finds, such as the shade around a layer, or in a window that still
 * slides out and keeps the focus until it is gone.
 */
function isAstray(focused: Element | null): boolean {
  if (!focused || focused === document.body || focused.closest("[aria-hidden=true]")) return true;
  const modal = focused.closest("[aria-modal]");
  return modal !== null && !layers.some(({ layer }) => modal.contains(layer));
}

const isReachable = (stop: HTMLElement) =>
  stop.offsetParent !== null && !stop.closest("[aria-hidden=true], [inert]");

type Place = () => HTMLElement | undefined;

/**
 * Remembers where a control stands. Once it is gone, the answer is what followed it, or else what came
 * before; never a field, which would bring up a phone's keyboard.
 */
function placeOf(control: Element | null): Place {
  if (!(control instanceof HTMLElement) || control === document.body) return () => undefined;
  const modal = control.closest("[aria-modal]");
  const stops = [...document.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
    (stop) => stop.closest("[aria-modal]") === modal,
  );
  const index = stops.indexOf(control);
  const near = index < 0 ? [] : [...stops.slice(index + 1), ...stops.slice(0, index).reverse()];
  return () =>
    control.isConnected
      ? control
      : near.find((stop) => isReachable(stop) && !stop.matches("input, textarea"));
}

/**
 * A window holds the focus until it has slid out, and what it was about may still be on its way out
 * when the focus is back on it: the end of either would leave it nowhere.
 */
function keepFocus(before: Place, looks: number): void {
  setTimeout(() => {
    const focused = document.activeElement;
    const place = before();
    if (!isAstray(focused) && focused !== place) return;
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
  // A window has a name of its own; a part of the screen has at least that of what opened it.
  if (!layer.closest("[aria-modal]")) {
    layer.role = "group";
    layer.ariaLabel = name ?? opener?.ariaLabel ?? null;
  }
  layer.tabIndex = -1;
  layer.style.outline = "none";
  // A window that opens with the layer first notes where the focus has been.
  queueMicrotask(() => {
    if (layers.includes(entry)) layer.focus({ preventScroll: true });
  });

  /** A window that opened over this layer has taken the focus with it. */
  const isUppermost = () => {
    const focused = document.activeElement;
    return layers.at(-1) === entry && (isAstray(focused) || layer.contains(focused));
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
  // On release, like the windows that may hold this layer: one press closes one thing.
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
    if (!isAstray(focused) && !layer.contains(focused)) return;
    before()?.focus({ preventScroll: true });
    keepFocus(before, LOOKS);
  };
};
