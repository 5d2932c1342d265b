/*
 * Makes the browser's back button close the topmost layer, instead of leaving the page and losing
 * what was typed. Each open layer gets its own history entry, above its screen's entry and with the
 * same id. History entries can't be deleted at once: that of a layer closed in another way is
 * skipped when going back, or reused for the next screen.
 */
const CLOSING_MS = 300;

interface Entry {
  /** The router's id of the screen. */
  id?: string;
  /** Number of layer entries up to and including this one. */
  layers?: number;
}

const current = () => (history.state ?? {}) as Entry;
const depth = () => current().layers ?? 0;
const push = history.pushState.bind(history);
const replace = history.replaceState.bind(history);
const go = history.go.bind(history);

/**
 * Latest address of each screen, by its id. Another tab changes only the current history entry: if a closed
 * layer has left that one, the screen's own entry below still has the address of the previous tab.
 */
const addresses = new Map<string | undefined, string>();
const noteAddress = () => void addresses.set(current().id, location.href);

// A reload closes the layers, but keeps their entries.
if (depth() > 0) {
  noteAddress();
  go(-depth());
}
let before: Entry = { ...current(), layers: 0 };

// The router doesn't know the layer entries: reuse them for new screens, and skip them going back.
history.pushState = (entry, unused, url) => {
  if (depth() > 0) replace(entry, unused, url);
  else push(entry, unused, url);
  before = current();
};
// The router also replaces the entry of an unchanged screen, such as when another tab is mounted.
history.replaceState = (entry: Entry, unused, url) => {
  replace(entry.id === current().id ? { ...current(), ...entry } : entry, unused, url);
  before = current();
  noteAddress();
};
history.go = (steps = 0) => go(steps < 0 ? steps - depth() : steps);

/**
 * Calls `close` when the user goes back while layers are open. Call the returned function whenever
 * a layer opens.
 */
export function guardLayers(countOpen: () => number, close: () => void) {
  function guard(): void {
    while (depth() < countOpen()) push({ ...current(), layers: depth() + 1 }, "");
    before = current();
  }

  function onPopState(event: PopStateEvent): void {
    const from = before;
    before = current();
    const address = addresses.get(before.id);
    if (address) replace(history.state, "", address);
    // A dialog can open before the router has left the previous screen's history entry.
    if (from.id !== before.id) return guard();
    if ((from.layers ?? 0) <= depth()) return;
    event.stopImmediatePropagation();
    if (countOpen() === 0) return history.go(-1);
    close();
    // Restore the history entries of layers that are still open.
    setTimeout(guard, CLOSING_MS);
  }
  // Capture phase, to run before the router's listener.
  window.addEventListener("popstate", onPopState, true);
  return guard;
}
