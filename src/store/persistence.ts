import type { StoreApi } from "zustand";
import { onAppStateChange } from "@/platform/appState";
import { storage } from "@/platform/storage";
import { defaultFields, SAVED_FIELDS, type StateFields } from "./fields";
import { markHydrated } from "./hydration";
import { persist, readSoon, setAside, SNAPSHOT_KEY } from "./loadSnapshot";
import { joinStates } from "./mergeState";
import { readSnapshot, type StoredState } from "./readSnapshot";
import { sanitizeLoadedState } from "./sanitize";
import { createSnapshotWriter } from "./snapshotWriter";

/** Runtime fields change with every fix; the snapshot would be the same text. */
function savedFieldsDiffer(state: StateFields, previous: StateFields): boolean {
  return SAVED_FIELDS.some((name) => !Object.is(state[name], previous[name]));
}

/** Loads the stored state into the store and writes its changes from then on. */
export function keepPersisted<S extends StateFields>(store: StoreApi<S>) {
  const defaults = defaultFields();
  const writer = createSnapshotWriter((text) => storage.setItem(SNAPSHOT_KEY, text));
  let replacing = false;

  store.subscribe((state, previous) => {
    if (!replacing && savedFieldsDiffer(state, previous)) writer.schedule(state);
  });
  onAppStateChange((appState) => {
    if (appState === "background") writer.flushQuietly();
  });

  /** The stored state takes the place of the current one without being written again. */
  function replaceBy({ fields, legacy }: StoredState): void {
    replacing = true;
    try {
      store.setState(sanitizeLoadedState({ ...store.getState(), ...fields }, legacy));
    } finally {
      replacing = false;
      writer.discard();
    }
  }

  function join({ fields, legacy }: StoredState): void {
    const state = store.getState();
    store.setState(
      sanitizeLoadedState({ ...state, ...joinStates(fields, state, defaults) }, legacy),
    );
  }

  /** Uses a text that was read; what is unusable is kept aside before writing may begin. */
  function take(text: string | null, apply: (stored: StoredState) => void): void {
    if (text === null) return writer.open();
    const stored = readSnapshot(text, defaults);
    try {
      if (stored) apply(stored);
      if (stored && !stored.damaged) return writer.open();
      console.warn("[store] the stored state is damaged: it is kept aside");
    } catch (error) {
      console.error("[store] the stored state could not be applied: it is kept aside", error);
    }
    void setAside(text).then(writer.open);
  }

  async function load(): Promise<void> {
    let text: string | null;
    try {
      text = await readSoon();
    } catch (error) {
      console.error("[store] the stored state can't be read yet", error);
      // The app opens all the same; what is done meanwhile joins the stored state once it is there.
      markHydrated();
      take(await persist(() => storage.getItem(SNAPSHOT_KEY)), join);
      return;
    }
    take(text, replaceBy);
    markHydrated();
  }

  /** Another window of the app has written: its state holds, joined with what waits here. */
  async function followOtherWindow(): Promise<void> {
    const text = await storage.getItem(SNAPSHOT_KEY);
    const stored = text === null ? null : readSnapshot(text, defaults);
    if (stored) (writer.hasPending() ? join : replaceBy)(stored);
  }
  storage.onChangedElsewhere((key) => {
    if (key === SNAPSHOT_KEY) followOtherWindow().catch(() => {});
  });

  return { loaded: load(), flush: writer.flush };
}
