import type { StoreApi } from "zustand";
import { onAppStateChange } from "@/platform/appState";
import { lastWords, storage } from "@/platform/storage";
import type { Entry } from "@/platform/storage/types";
import { type Changes, changesBetween, readChanges, withChanges } from "./changes";
import { HEARD, heardEntry, noteBatch, NUMBER_KEY, wholeBatch } from "./entries";
import { defaultFields, FIELDS, SAVED_FIELDS, type StateFields } from "./fields";
import { isHydrated, markHydrated } from "./hydration";
import { type Packet, unheardWords } from "./lastWords";
import { readAll, readSoon, setAside, tryUntilDone } from "./loadEntries";
import { readEntries, readHeard, type StoredState } from "./readEntries";
import { generateId } from "./records";
import { sanitizeLoadedState } from "./sanitize";
import { createSaveTimer, MAX_WAIT_MS, SETTLE_MS } from "./saveTimer";
import { noteOf, pickApart, pickSaved, withoutApart } from "./stateParts";
import { storesWith } from "./whenStored";

const RETRY_MS = 5000;
/** A write that takes longer may never be done. */
const PATIENCE_MS = 10_000;

/** What a window tells the others when it has written something. */
interface News {
  number: number;
  changes: unknown;
}

/**
 * Loads the stored state into the store and writes its changes from then on: each at once as a small
 * note, and all of them together a little later.
 */
export function keepPersisted<S extends StateFields>(store: StoreApi<S>) {
  const me = generateId();
  /** What the device holds, as far as this process knows: all else has still to be written. */
  let stored: StateFields = defaultFields();
  /** Of the last change that it contains. */
  let number = 0;
  /** Part of it lies in notes. */
  let isNoted = false;

  let written = 0;
  let underway: (Packet & { state: StateFields }) | null = null;
  /** The last change in the last words that were left here. */
  let lastSaid = 0;
  /** The same of closed pages whose words were taken in. */
  const heard = new Map<string, number>();

  let joining = false;
  let isOpen = false;

  function say(storageFails: boolean): void {
    if (store.getState().storageFails !== storageFails) {
      store.setState({ storageFails } as Partial<S>);
    }
  }

  async function answered<T>(operation: Promise<T>): Promise<T> {
    const noAnswer = setTimeout(() => say(true), PATIENCE_MS);
    try {
      const answer = await operation;
      say(false);
      return answer;
    } catch (error) {
      say(true);
      throw error;
    } finally {
      clearTimeout(noAnswer);
    }
  }

  /** The device's state takes the place of the current one, apart from what has still to be written. */
  function join(device: StateFields, repair = (state: S) => state): void {
    const own = changesBetween(stored, store.getState());
    const fields = { ...pickSaved(device), ...(own && withChanges(device, own)) };
    joining = true;
    try {
      store.setState(repair({ ...store.getState(), ...fields }));
    } finally {
      joining = false;
    }
    stored = own ? device : store.getState();
  }

  function take(found: StoredState, repair?: (state: S) => S): void {
    join(found.fields, repair);
    number = found.number;
    isNoted = found.isNoted;
    if (!found.isOneText) return;
    // What lies in one text is carried over into entries of its own.
    stored = { ...stored, ...pickApart(defaultFields()) };
    isNoted = true;
  }

  /** Another window has written what this one doesn't know. */
  async function catchUp(): Promise<void> {
    const found = readEntries(await answered(readAll()));
    if (found) return take(found);
    // Cleared under our hands: all of it is to be written again.
    stored = defaultFields();
    number = 0;
  }

  async function put(state: StateFields, changes: Changes, isWhole: boolean): Promise<boolean> {
    const isNews = Object.keys(changes).length > 0;
    const next = isNews ? number + 1 : number;
    const reached = isWhole ? state : { ...state, ...pickApart(stored) };
    const { remove, put } = isWhole
      ? wholeBatch(state, changes, isNoted)
      : noteBatch(next, changes);
    const count = ++written;
    const pages = [...heard];
    underway = { count, changes, state: reached };
    try {
      const isDone = await answered(
        storage.write({
          expected: [NUMBER_KEY, number === 0 ? null : String(number)],
          remove,
          put: [
            ...put,
            [NUMBER_KEY, String(next)],
            heardEntry(me, count),
            ...pages.map((page) => heardEntry(...page)),
          ],
        }),
      );
      if (!isDone) return false;
    } finally {
      underway = null;
    }
    stored = reached;
    number = next;
    isNoted = !isWhole;
    if (isNews) storage.tellOthers({ number, changes } satisfies News);
    for (const [page] of pages) {
      lastWords.forget(page);
      heard.delete(page);
    }
    if (lastSaid > 0 && count >= lastSaid) {
      lastWords.forget(me);
      lastSaid = 0;
    }
    return true;
  }

  async function save(asWhole: boolean): Promise<void> {
    for (;;) {
      const state = store.getState();
      const changes = changesBetween(stored, state) ?? {};
      const note = asWhole ? null : noteOf(changes, stored);
      const isNeeded = note
        ? Object.keys(note).length > 0
        : isNoted || Object.keys(changes).length > 0;
      if (!isNeeded || (await put(state, note ?? changes, note === null))) return;
      await catchUp();
    }
  }

  // Reading and writing go one after another: what is read while something is being written would
  // look like a change made here.
  let lastTurn: Promise<unknown>;
  function inTurn<T>(operation: () => Promise<T>): Promise<T> {
    const result = lastTurn.then(operation);
    lastTurn = result.catch(() => {});
    return result;
  }

  function saveQuietly(asWhole: boolean): void {
    inTurn(() => save(asWhole)).catch((error: unknown) => {
      console.warn("[store] write failed", error);
      timer.start(RETRY_MS);
    });
  }
  const timer = createSaveTimer(() => saveQuietly(true));

  store.subscribe((state, previous) => {
    // Runtime fields change with every fix; what is stored would be the same.
    const changed = SAVED_FIELDS.filter((name) => !Object.is(state[name], previous[name]));
    if (joining || changed.length === 0) return;
    const isRecording = changed.every((name) => FIELDS[name].kind === "points");
    timer.start(isRecording ? MAX_WAIT_MS : SETTLE_MS);
    saveQuietly(false);
  });
  storesWith(() => inTurn(() => save(false)));

  /** Takes in what pages that were closed had no time to write. */
  function hearLastWords(contained: ReadonlyMap<string, number>): void {
    for (const [page, packets] of unheardWords(contained)) {
      if (page === me || heard.has(page)) continue;
      heard.set(page, packets.at(-1)!.count);
      for (const { changes } of packets) {
        store.setState(withChanges(store.getState(), changes) as Partial<S>);
      }
    }
  }

  /** A page may be gone before a write is done: what is new in it is kept at once. */
  function leaveLastWords(): void {
    const rest = changesBetween(underway?.state ?? stored, store.getState());
    const packets: Packet[] = [];
    if (underway) packets.push({ count: underway.count, changes: underway.changes });
    if (rest) packets.push({ count: written + 1, changes: rest });
    const last = packets.at(-1);
    if (!last) return;
    const small = packets.map(({ count, changes }) => ({ count, changes: withoutApart(changes) }));
    const isLeft = [packets, small].some((words) => lastWords.leave(me, JSON.stringify(words)));
    if (isLeft) lastSaid = last.count;
  }

  async function load(): Promise<void> {
    let entries: Entry[];
    try {
      entries = await readSoon();
    } catch (error) {
      console.error("[store] the stored state can't be read yet", error);
      // The app opens all the same; what is done meanwhile joins the stored state once it is there.
      say(true);
      markHydrated();
      entries = await tryUntilDone(readAll);
      say(false);
    }
    const found = readEntries(entries);
    if (found) {
      // What was stored wins over the little that can have changed while it was read.
      if (!isHydrated()) stored = store.getState();
      take(found, (state) => sanitizeLoadedState(state, found.legacy));
      if (found.isOneText) timer.start();
    }
    hearLastWords(found?.heard ?? new Map());
    if (!isHydrated()) markHydrated();
    if (found?.damaged) {
      console.warn("[store] the stored state is damaged: it is kept aside");
      await setAside(found.damaged);
      isNoted = true;
      timer.start();
    }
    isOpen = true;
  }
  const loaded = load();
  lastTurn = loaded;

  storage.onNews((news) => {
    const { number: theirs, changes } = news as News;
    void inTurn(async () => {
      if (theirs <= number) return;
      if (theirs > number + 1) return catchUp();
      join({ ...stored, ...withChanges(stored, readChanges(changes)) });
      number = theirs;
      isNoted = true;
    }).catch(() => {
      // Nothing is lost: the next write finds that something else was expected, and catches up.
    });
  });

  onAppStateChange((appState) => {
    if (!isOpen) return;
    if (appState === "background") {
      leaveLastWords();
      timer.stop();
      saveQuietly(true);
    } else if (lastWords.all().some(([page]) => page !== me)) {
      void inTurn(async () => hearLastWords(readHeard(await storage.read([HEARD])))).catch(
        () => {},
      );
    }
  });

  /** Writes what waits at once, and completes when it is stored. */
  async function flush(): Promise<void> {
    if (!isOpen) return;
    timer.stop();
    await inTurn(() => save(true));
  }
  return { loaded, flush };
}
