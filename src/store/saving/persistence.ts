import type { StoreApi } from "zustand";
import { createSerialQueue } from "@/lib/serialQueue";
import { onAppStateChange } from "@/platform/appState";
import { storage, takeLastWords } from "@/platform/storage";
import type { Entry } from "@/platform/storage/types";
import { defaultFields, SAVED_FIELDS, type StateFields } from "@/store/fields";
import { isHydrated, markHydrated } from "@/store/hydration";
import { sanitizeLoadedState } from "@/store/sanitize";
import { convertEarlierBuilds } from "./earlierBuilds";
import {
  ALL_ENTRIES,
  changedEntries,
  type EntryChanges,
  lastRevision,
  MAIN_KEY,
  oldRevisions,
  revisionEntry,
  revisionsFrom,
  withEntries,
} from "./entries";
import { mergeStates } from "./merge";

import { storesWith } from "./whenStored";

const RETRIES_MS = [200, 800, 2000, 5000];
/** After so many failures, or so long without an answer, the app opens without the stored state. */
const MAX_TRIES = 3;
const PATIENCE_MS = 10_000;

/** Where entries go that can't be read, so that nothing is written over them. */
const DAMAGED_KEY = `${MAIN_KEY}.damaged`;

/** What a window tells the others when it has written something. */
interface News extends EntryChanges {
  before: number;
  revision: number;
}

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Loads the stored state into the store, and writes each of its changes at once from then on. */
export function keepPersisted<S extends StateFields>(store: StoreApi<S>) {
  const inTurn = createSerialQueue();
  /** What the device holds as far as this window knows: all that differs has still to be written. */
  let held: StateFields = defaultFields();
  /** Of the last write that the device holds; 0 when it holds none. */
  let revision = 0;
  /** The highest revision seen. */
  let latest = 0;
  /** The browser has deleted what the device held. */
  let isLost = false;
  let isLoaded = false;
  /** The device may hold something else than this window knows, and is to be read again. */
  let isStale = true;
  /** Set when all entries are to be replaced: those of them that are kept aside. */
  let replaced: Entry[] | null = null;

  const hasWork = () =>
    isStale ||
    replaced !== null ||
    SAVED_FIELDS.some((name) => !Object.is(held[name], store.getState()[name]));

  function say(storageFails: boolean): void {
    const storageLost = storageFails && isLoaded && (isStale || isLost);
    const state = store.getState();
    if (state.storageFails === storageFails && state.storageLost === storageLost) return;
    store.setState({ storageFails, storageLost } as Partial<S>);
  }

  /** What the device holds, with all that was changed here since `base`. */
  function join(base: StateFields, found: StateFields, repair?: (state: S) => void): void {
    const state = store.getState();
    const next = { ...state, ...mergeStates(base, state, found) };
    const unchanged = SAVED_FIELDS.filter((name) => Object.is(base[name], state[name]));
    held = { ...found, ...Object.fromEntries(unchanged.map((name) => [name, next[name]])) };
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

  async function read(): Promise<void> {
    const entries = await storage.read(ALL_ENTRIES);
    const put = convertEarlierBuilds(entries, isLoaded ? [] : takeLastWords());
    const { fields, legacy, damaged } = withEntries(defaultFields(), { remove: [], put });
    const isToReplace = put !== entries || damaged.length > 0;
    replaced = isToReplace ? await setAside(damaged) : null;
    revision = lastRevision(entries);
    isStale = false;
    if (isLoaded) {
      isLost ||= entries.length === 0 || revision < latest;
      join(isLost ? defaultFields() : held, fields);
    } else {
      // What was stored wins over the little that can have changed while it was read.
      const base = isHydrated() ? defaultFields() : store.getState();
      join(base, fields, (state) => sanitizeLoadedState(state, legacy));
      isLoaded = true;
      if (!isHydrated()) markHydrated();
    }
    latest = Math.max(latest, revision);
  }

  async function write(): Promise<void> {
    const state = store.getState();
    const { remove, put } = changedEntries(replaced ? defaultFields() : held, state);
    if (replaced) {
      remove.push(...ALL_ENTRIES);
      put.unshift(...replaced);
    }
    const [before, isWhole] = [revision, replaced !== null];
    const next = latest + 1;
    const result = await storage.write({
      add: [revisionEntry(next)],
      ...(before > 0 && !isWhole && { after: revisionEntry(before)[0] }),
      remove: [...remove, oldRevisions(next)],
      put,
    });
    if (result === "taken") {
      isStale = true;
      return;
    }
    held = state;
    revision = latest = next;
    replaced = null;
    isLost = isStale = result === "alone";
    storage.tellOthers(isWhole ? null : ({ before, revision, remove, put } satisfies News));
  }

  /** The state says when the device doesn't do what it should. */
  async function answered(operation: () => Promise<void>): Promise<void> {
    const noAnswer = setTimeout(() => {
      say(true);
      if (!isHydrated()) markHydrated();
    }, PATIENCE_MS);
    try {
      await operation();
      say(false);
    } catch (error) {
      say(true);
      throw error;
    } finally {
      clearTimeout(noAnswer);
    }
  }

  async function sync(): Promise<void> {
    while (hasWork()) await answered(isStale ? read : write);
  }

  async function syncUntilDone(): Promise<void> {
    for (let tries = 0; hasWork();) {
      try {
        await inTurn(sync);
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
  /** Completes when the device holds the present state, however long that takes. */
  function whenStored(): Promise<void> {
    if (!hasWork()) return Promise.resolve();
    return (syncing ??= syncUntilDone());
  }

  async function hear(news: Partial<News> | null): Promise<void> {
    if (news?.revision !== undefined && news.revision <= revision) return;
    if (isStale || news?.before !== revision) {
      isStale = true;
      return;
    }
    const { before, revision: next, ...changes } = news as News;
    revision = latest = next;
    join(held, withEntries(held, changes).fields);
  }

  /** A page that was set aside may have missed what others wrote. */
  async function lookAround(): Promise<void> {
    const found = await storage.read([revisionsFrom(revision)]);
    if (found.length !== 1) isStale = true;
  }

  void whenStored();
  store.subscribe(() => void whenStored());
  storesWith(whenStored);
  storage.onNews((news) => void inTurn(() => hear(news as News | null)).then(whenStored));
  onAppStateChange((appState) => {
    if (appState === "active") void inTurn(lookAround).then(whenStored, whenStored);
  });

  /** Writes what waits at once, and completes when it is stored; rejects when that fails. */
  return async function flushPersistedState(): Promise<void> {
    if (isLoaded) await inTurn(sync);
  };
}
