import type { StoreApi } from "zustand";
import { createSerialQueue } from "@/lib/serialQueue";
import { wait } from "@/lib/wait";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { onReload } from "@/platform/reload";
import { storage } from "@/platform/storage";
import type { Entry } from "@/platform/storage/types";
import { defaultFields, SAVED_FIELDS, type StateFields } from "@/store/fields";
import { isHydrated, markHydrated } from "@/store/hydration";
import { sanitizeLoadedState } from "@/store/sanitize";
import {
  ALL_ENTRIES,
  changedEntries,
  type EntryChanges,
  FIRST_ENTRY,
  lastRevision,
  MAIN_KEY,
  oldRevisions,
  revisionEntry,
  revisionsFrom,
  withEntries,
} from "./entries";
import { mergeStates } from "./merge";
import { forgetUnsaved, keepUnsaved, withUnsaved } from "./unsavedChanges";
import { setStateWriter } from "./whenStored";

const RETRIES_MS = [200, 800, 2000, 5000];
/** After this many failures, or this time without a response, the app starts without the stored state. */
const MAX_TRIES = 3;
const RESPONSE_TIMEOUT_MS = 10_000;

/** Unreadable entries are moved to this key, so that they aren't overwritten. */
const DAMAGED_KEY = `${MAIN_KEY}.damaged`;

/** Message to the other windows after a write. */
interface ChangeMessage extends EntryChanges {
  before: number;
  revision: number;
}

/**
 * Loads the stored state into the store; from then on writes each change at once.
 *
 * The windows of a browser share one storage, so each write adds an entry with the next revision number. If
 * two windows write at once, both add the same number, and the second write fails: that window reads the
 * stored state, merges it with its own changes since `saved` and writes again. After each write the
 * other windows receive the changed entries; one that has missed a revision reads everything. If the
 * browser deletes the storage while the app is open, the last revision is missing, and the windows write
 * their whole state again.
 */
export function persistStore<S extends StateFields>(store: StoreApi<S>) {
  const queue = createSerialQueue();
  /** The stored state as far as this window knows. Fields that differ from it must be written. */
  let saved: StateFields = defaultFields();
  /** Revision of the stored state; 0 if nothing is stored. */
  let revision = 0;
  /** The highest revision seen. */
  let latest = 0;
  /** The browser has deleted the stored state. */
  let isLost = false;
  let isLoaded = false;
  /** The stored state may have changed and must be read again. */
  let isStale = true;
  /** Points of a stored trail were unreadable when first used. All must be read again, to set it aside. */
  let hasUnreadable = false;
  /** Set if the next write has to replace all entries; holds the unreadable ones to keep. */
  let replaced: Entry[] | null = null;

  const hasWork = () =>
    isStale ||
    hasUnreadable ||
    isLost ||
    replaced !== null ||
    SAVED_FIELDS.some((name) => !Object.is(saved[name], store.getState()[name]));

  function reportStorage(storageFails: boolean): void {
    const storageLost = storageFails && isLoaded && (isStale || isLost);
    const state = store.getState();
    if (state.storageFails === storageFails && state.storageLost === storageLost) return;
    store.setState({ storageFails, storageLost } as Partial<S>);
  }

  /** Merges the stored state with the changes made here since `base`. */
  function join(base: StateFields, found: StateFields, repair?: (state: S) => void): void {
    const state = store.getState();
    const next = { ...state, ...mergeStates(base, state, found) };
    const unchanged = SAVED_FIELDS.filter((name) => Object.is(base[name], state[name]));
    saved = { ...found, ...Object.fromEntries(unchanged.map((name) => [name, next[name]])) };
    repair?.(next);
    store.setState(next);
  }

  async function setAside(damaged: readonly Entry[]): Promise<Entry[]> {
    if (damaged.length === 0) return [];
    console.warn(
      "[store] what can't be read is kept aside",
      damaged.map(([key]) => key),
    );
    return Promise.all(
      damaged.map(async ([key, text]): Promise<Entry> => {
        const name = DAMAGED_KEY + key.slice(MAIN_KEY.length);
        const isTaken = (await storage.getItem(name)) !== null;
        return [isTaken ? `${name}.${Date.now()}` : name, text];
      }),
    );
  }

  function reportUnreadable(): void {
    hasUnreadable = true;
    void whenStored();
  }

  async function read(): Promise<void> {
    const entries = await storage.read(ALL_ENTRIES);
    const isThorough = hasUnreadable;
    const { fields, legacy, damaged, isSingleText } = withEntries(
      defaultFields(),
      { remove: [], put: entries },
      isThorough ? undefined : reportUnreadable,
    );
    revision = lastRevision(entries);
    // The single text of earlier releases is replaced by separate entries at once.
    const isToReplace =
      damaged.length > 0 || isSingleText || (revision === 0 && entries.length > 0);
    replaced = isToReplace ? await setAside(damaged) : null;
    isStale = false;
    if (isThorough) hasUnreadable = false;
    if (isLoaded) {
      isLost = revision < latest;
      // If all is gone, every window writes it again; `saved` is still their common base.
      if (entries.length > 0) join(isLost ? defaultFields() : saved, fields);
    } else {
      // The stored state takes precedence over changes made while it was being read.
      const base = isHydrated() ? defaultFields() : store.getState();
      join(base, fields, (state) => {
        Object.assign(state, withUnsaved(state));
        sanitizeLoadedState(Object.assign(state, legacy));
        // Changes made before the state was loaded are not in the backup's queue.
        if (isHydrated()) state.backupAccount = null;
      });
      isLoaded = true;
      if (!isHydrated()) markHydrated();
    }
    latest = Math.max(latest, revision);
  }

  async function write(): Promise<void> {
    // A hidden page may have been suspended while other windows saved changes, which this write would undo.
    if (getAppState() !== "active") {
      await checkForNewRevision();
      if (isStale) return;
    }
    const state = store.getState();
    const before = revision;
    const hasNewPin = state.pins.length > saved.pins.length;
    const isWhole = before === 0 || replaced !== null;
    const { remove, put } = changedEntries(isWhole ? defaultFields() : saved, state);
    if (replaced) {
      remove.push(...ALL_ENTRIES);
      put.unshift(...replaced);
    }
    const next = latest + 1;
    const result = await storage.write({
      // Of several windows that find nothing stored, only one can add the first entry.
      add: [revisionEntry(next), ...(before > 0 || replaced ? [] : [FIRST_ENTRY])],
      ...(!isWhole && { after: revisionEntry(before)[0] }),
      remove: [...remove, oldRevisions(next)],
      put,
    });
    if (result === "taken") {
      isStale = true;
      return;
    }
    isStale = result === "alone";
    saved = isStale ? defaultFields() : state;
    revision = latest = next;
    replaced = null;
    isLost = false;
    storage.tellOthers(
      isWhole ? null : ({ before, revision, remove, put } satisfies ChangeMessage),
    );
    if (hasNewPin) storage.protect();
  }

  /** Sets `storageFails` if the operation fails or doesn't respond. */
  async function reporting(operation: () => Promise<void>): Promise<void> {
    const noAnswer = setTimeout(() => {
      reportStorage(true);
      if (!isHydrated()) markHydrated();
    }, RESPONSE_TIMEOUT_MS);
    try {
      await operation();
      reportStorage(false);
    } catch (error) {
      reportStorage(true);
      throw error;
    } finally {
      clearTimeout(noAnswer);
    }
  }

  async function sync(): Promise<void> {
    while (hasWork()) await reporting(isStale || hasUnreadable ? read : write);
    forgetUnsaved();
  }

  async function syncUntilDone(): Promise<void> {
    for (let tries = 0; hasWork();) {
      try {
        await queue(sync);
        tries = 0;
      } catch (error) {
        console.warn("[store] storage failed, trying again", error);
        tries++;
        if (tries === MAX_TRIES && !isHydrated()) markHydrated();
        await wait(RETRIES_MS[Math.min(tries, RETRIES_MS.length) - 1]!);
      }
    }
    syncing = null;
  }

  let syncing: Promise<void> | null = null;
  /** Resolves when the current state is stored; retries until then. */
  function whenStored(): Promise<void> {
    if (!hasWork()) return Promise.resolve();
    return (syncing ??= syncUntilDone());
  }

  async function receive(news: Partial<ChangeMessage> | null): Promise<void> {
    if (news?.revision !== undefined && news.revision <= revision) return;
    if (isStale || news?.before !== revision) {
      isStale = true;
      return;
    }
    const { before, revision: next, ...changes } = news as ChangeMessage;
    revision = latest = next;
    join(saved, withEntries(saved, changes).fields);
  }

  /** A suspended page may have missed messages of other windows. */
  async function checkForNewRevision(): Promise<void> {
    const found = await storage.read([revisionsFrom(revision)]);
    if (lastRevision(found) !== revision) isStale = true;
  }

  void whenStored();
  store.subscribe(() => void whenStored());
  setStateWriter(whenStored);
  storage.onNews(
    (news) => void queue(() => receive(news as ChangeMessage | null)).then(whenStored),
  );
  // Before the stored state is loaded, there is nothing to keep, unless the app has started without it.
  onReload(() => (isLoaded ? keepUnsaved(saved, store.getState()) : !isHydrated()));
  onAppStateChange((appState) => {
    if (appState === "active") void queue(checkForNewRevision).then(whenStored, whenStored);
  });

  /** Writes pending changes at once; resolves when they are stored, rejects if that fails. */
  return async function flushPersistedState(): Promise<void> {
    if (isLoaded) await queue(sync);
  };
}
