/*
 * A browser's back button leaves the page, with all that was typed into an open layer. So each layer
 * gets an entry of its own in the browser's history, above that of its screen and with the same id:
 * going back from it closes the layer. Entries that a browser has made can't be taken away at once;
 * one whose layer is closed is passed over, or becomes the entry of the next screen.
 */
const CLOSING_MS = 300;

interface Entry {
  /** The router's name for the screen. */
  id?: string;
  /** How many entries of layers lie below this one, with it. */
  layers?: number;
}

const current = () => (history.state ?? {}) as Entry;
const depth = () => current().layers ?? 0;
const push = history.pushState.bind(history);
const go = history.go.bind(history);

let before = current();

// The router counts in screens.
history.pushState = (entry, unused, url) => {
  if (depth() > 0) history.replaceState(entry, unused, url);
  else push(entry, unused, url);
  before = current();
};
history.go = (steps = 0) => go(steps < 0 ? steps - depth() : steps);

/** Keeps the back button for the open layers; `close` is asked to close the uppermost. */
export function guardLayers(countOpen: () => number, close: () => void) {
  function guard(): void {
    while (depth() < countOpen()) push({ ...current(), layers: depth() + 1 }, "");
    before = current();
  }

  function onPopState(event: PopStateEvent): void {
    const from = before;
    before = current();
    if (from.id !== before.id || (from.layers ?? 0) <= depth()) return;
    event.stopImmediatePropagation();
    if (countOpen() === 0) return history.go(-1);
    close();
    // Others may lie below it, and some won't be closed.
    setTimeout(guard, CLOSING_MS);
  }
  // Before the router hears of it.
  window.addEventListener("popstate", onPopState, true);
  return guard;
}
