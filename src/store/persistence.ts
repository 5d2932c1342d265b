import type { StoreApi } from "zustand";
import { onAppStateChange } from "@/platform/appState";
import { lastWords, storage } from "@/platform/storage";
import { changesBetween, withChanges } from "./changes";
import { defaultFields, SAVED_FIELDS, type StateFields } from "./fields";
import { isHydrated, markHydrated } from "./hydration";
import { readSoon, setAside, SNAPSHOT_KEY, tryUntilDone } from "./loadSnapshot";
import { readSnapshot } from "./readSnapshot";
import { sanitizeLoadedState } from "./sanitize";
import { snapshotText } from "./snapshotText";
import { createSnapshotWriter } from "./snapshotWriter";

/** Runtime fields change with every fix; the snapshot would be the same text. */
function savedFieldsDiffer(state: StateFields, previous: StateFields): boolean {
  return SAVED_FIELDS.some((name) => !Object.is(state[name], previous[name]));
}

/** Loads the stored state into the store and writes its changes from then on. */
export function keepPersisted<S extends StateFields>(store: StoreApi<S>) {
  const defaults = defaultFields();
  /** What the device holds, as far as this process knows: all else has still to be written. */
  let stored: StateFields = defaults;
  let joining = false;
  /** The last words that this state contains. */
  let heard: string | null = null;

  const unwritten = () => changesBetween(stored, store.getState());

  async function write(state: StateFields): Promise<void> {
    if (await storage.replaceItem(SNAPSHOT_KEY, snapshotText(state))) {
      stored = state;
      if (heard === null || unwritten()) return;
      lastWords.forget(heard);
      heard = null;
      return;
    }
    await followOtherWindow();
    writer.schedule(store.getState());
    await writer.flush();
  }
  const writer = createSnapshotWriter(write);

  store.subscribe((state, previous) => {
    if (!joining && savedFieldsDiffer(state, previous)) writer.schedule(state);
  });

  /** The stored fields take the place of the current ones, apart from what has not been written. */
  function join(fields: Partial<StateFields>, repair = (state: S) => state): void {
    const changes = unwritten();
    const found = { ...store.getState(), ...fields };
    joining = true;
    try {
      store.setState(repair(changes ? { ...found, ...withChanges(found, changes) } : found));
    } finally {
      joining = false;
    }
    stored = changes ? found : store.getState();
    if (changes) writer.schedule(store.getState());
    else writer.discard();
  }

  /** Uses a text that was read; what is unusable is kept aside before writing may begin. */
  function take(text: string | null): void {
    if (text === null) return writer.open();
    const found = readSnapshot(text, defaults);
    try {
      if (found) join(found.fields, (state) => sanitizeLoadedState(state, found.legacy));
      if (found && !found.damaged) return writer.open();
      console.warn("[store] the stored state is damaged: it is kept aside");
    } catch (error) {
      console.error("[store] the stored state could not be applied: it is kept aside", error);
    }
    void setAside(text).then(() => {
      writer.open();
      writer.schedule(store.getState());
    });
  }

  /** Takes in what a page that was closed had no time to write. */
  function hearLastWords(): void {
    const words = lastWords.read();
    if (words === null || words === heard) return;
    heard = words;
    try {
      store.setState(withChanges(store.getState(), JSON.parse(words)) as Partial<S>);
    } catch (error) {
      console.error("[store] last words", error);
    }
  }

  /** A page may be gone before a large text is written: what is new in it is kept at once. */
  function leaveLastWords(): void {
    const changes = unwritten();
    if (!changes) return;
    const words = JSON.stringify(changes);
    if (lastWords.leave(words)) heard = words;
  }

  onAppStateChange((appState) => {
    if (!isHydrated()) return;
    hearLastWords();
    if (appState !== "background") return;
    leaveLastWords();
    writer.flushQuietly();
  });

  async function load(): Promise<void> {
    let text: string | null;
    try {
      text = await readSoon();
    } catch (error) {
      console.error("[store] the stored state can't be read yet", error);
      hearLastWords();
      // The app opens all the same; what is done meanwhile joins the stored state once it is there.
      markHydrated();
      take(await tryUntilDone(() => storage.getItem(SNAPSHOT_KEY)));
      return;
    }
    // What was stored wins over the little that can have changed while it was read.
    if (text !== null) stored = store.getState();
    take(text);
    hearLastWords();
    markHydrated();
  }

  async function followOtherWindow(): Promise<void> {
    const text = await storage.getItem(SNAPSHOT_KEY);
    const found = text === null ? null : readSnapshot(text, defaults);
    if (found) join(found.fields);
  }
  const loaded = load();
  storage.onChangedElsewhere((key) => {
    if (key !== SNAPSHOT_KEY) return;
    // Nothing is lost by a failure: the next write finds the other window's text and joins it.
    void loaded.then(followOtherWindow).catch(() => {});
  });

  return { loaded, flush: writer.flush };
}
