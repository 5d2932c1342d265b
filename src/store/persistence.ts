import type { StoreApi } from "zustand";
import { onAppStateChange } from "@/platform/appState";
import { storage } from "@/platform/storage";
import type { Entry } from "@/platform/storage/types";
import { changesBetween, readChanges, withChanges } from "./changes";
import { createDevice, type Held } from "./device";
import { HEARD, notesAfter } from "./entries";
import { defaultFields, FIELDS, SAVED_FIELDS, type StateFields } from "./fields";
import { isHydrated, markHydrated } from "./hydration";
import { readAll, readSoon, setAside, tryUntilDone } from "./loadEntries";
import { readEntries, readHeard, type StoredState } from "./readEntries";
import { generateId } from "./records";
import { sanitizeLoadedState } from "./sanitize";
import { createSaveTimer, MAX_WAIT_MS, SETTLE_MS } from "./saveTimer";
import { noteOf, pickApart, pickSaved } from "./stateParts";
import { createTurns } from "./turns";
import { storesWith } from "./whenStored";

const RETRY_MS = 5000;
/** An operation that takes longer may never be done. */
const PATIENCE_MS = 10_000;

/** What a window tells the others when it has written something. */
interface News {
  number: number;
  /** Earlier releases don't tell it. */
  textNumber?: number;
  changes: unknown;
}

/**
 * Loads the stored state into the store and writes its changes from then on: each at once as a small
 * note, and all of them together a little later.
 */
export function keepPersisted<S extends StateFields>(store: StoreApi<S>) {
  const device = createDevice(generateId());
  let isJoining = false;
  let isOpen = false;

  /** The browser has deleted what the device held, or nobody knows whether it has. */
  let isLost = false;

  function say(storageFails: boolean): void {
    const storageLost = storageFails && isLost;
    const state = store.getState();
    if (state.storageFails === storageFails && state.storageLost === storageLost) return;
    store.setState({ storageFails, storageLost } as Partial<S>);
  }

  /** The state says when the device doesn't do what it should. */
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

  /** What the device holds takes the place of the state, apart from what has still to be written. */
  function join(next: Held, repair = (state: S) => state): void {
    const own = changesBetween(device.held().fields, store.getState());
    const fields = { ...pickSaved(next.fields), ...(own && withChanges(next.fields, own)) };
    isJoining = true;
    try {
      store.setState(repair({ ...store.getState(), ...fields }));
    } finally {
      isJoining = false;
    }
    device.hold(own ? next : { ...next, fields: store.getState() });
  }

  function take(found: StoredState, repair?: (state: S) => S): void {
    const { fields, number, textNumber, isNoted, isOneText } = found;
    join({ fields, number, textNumber, isNoted }, repair);
    if (!isOneText) return;
    // What lies in one text is carried over into entries of its own.
    const apart = pickApart(defaultFields());
    device.hold({ fields: { ...device.held().fields, ...apart }, isNoted: true });
  }

  /** Another window has written what this one doesn't know, or the device has lost what it held. */
  async function catchUp(): Promise<void> {
    const found = readEntries(await answered(readAll()));
    isLost = !found;
    if (!found || found.textNumber < device.held().textNumber) {
      // Cleared under our hands: all of it is to be written again, beside what has come since.
      device.hold({ fields: defaultFields(), number: 0, textNumber: 0 });
      timer.start();
    }
    if (found) take(found);
  }

  async function save(asWhole: boolean): Promise<void> {
    for (;;) {
      const state = store.getState();
      const { fields, isNoted } = device.held();
      const changes = changesBetween(fields, state) ?? {};
      const note = asWhole ? null : noteOf(changes, fields);
      const isNeeded = Object.keys(note ?? changes).length > 0 || (note === null && isNoted);
      if (!isNeeded) return;
      if (await answered(device.write(state, note ?? changes, note === null))) {
        if (note === null) isLost = false;
        const { number, textNumber } = device.held();
        storage.tellOthers({ number, textNumber, changes: note ?? changes } satisfies News);
        return;
      }
      await catchUp();
    }
  }

  function hearLastWords(contained: ReadonlyMap<string, number>): void {
    for (const changes of device.hearWords(contained)) {
      store.setState(withChanges(store.getState(), changes) as Partial<S>);
    }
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
      if (!isHydrated()) device.hold({ fields: store.getState() });
      take(found, (state) => sanitizeLoadedState(state, found.legacy));
    }
    hearLastWords(found?.heard ?? new Map());
    if (!isHydrated()) markHydrated();
    if (found?.damaged) {
      console.warn("[store] the stored state is damaged: it is kept aside");
      await setAside(found.damaged);
      device.hold({ isNoted: true });
    }
    if (found?.damaged || found?.isOneText) timer.start();
    isOpen = true;
  }

  /** Rejects when it fails; another try follows by itself. */
  async function saveInTurn(asWhole: boolean): Promise<void> {
    try {
      await inTurn(() => save(asWhole));
    } catch (error) {
      console.warn("[store] write failed", error);
      timer.start(RETRY_MS);
      throw error;
    }
  }
  const saveQuietly = (asWhole: boolean) => void saveInTurn(asWhole).catch(() => {});
  const timer = createSaveTimer(() => saveQuietly(true));
  const loaded = load();
  const inTurn = createTurns(loaded);

  store.subscribe((state, previous) => {
    // Runtime fields change with every fix; what is stored would be the same.
    const changed = SAVED_FIELDS.filter((name) => !Object.is(state[name], previous[name]));
    if (isJoining || changed.length === 0) return;
    const isRecording = changed.every((name) => FIELDS[name].kind === "points");
    timer.start(isRecording ? MAX_WAIT_MS : SETTLE_MS);
    saveQuietly(false);
  });
  storesWith(() => tryUntilDone(() => inTurn(() => save(false))));

  storage.onNews((news) => {
    if (news === null) {
      isLost = isOpen;
      void tryUntilDone(() => inTurn(catchUp));
      return;
    }
    const { number, textNumber, changes } = news as News;
    inTurn(async () => {
      const held = device.held();
      if (number <= held.number) return;
      if (number > held.number + 1) return catchUp();
      const fields = { ...held.fields, ...withChanges(held.fields, readChanges(changes)) };
      join({ fields, number, textNumber: textNumber ?? held.textNumber, isNoted: true });
    }).catch(() => {
      // Nothing is lost: the next write finds its place taken, and catches up.
    });
  });

  /** A page that was set aside may have missed what others did, or left in closing. */
  async function lookAround(): Promise<void> {
    const entries = await storage.read([notesAfter(device.held().number), HEARD]);
    const contained = readHeard(entries);
    if (entries.length > contained.size) await catchUp();
    hearLastWords(contained);
  }

  onAppStateChange((appState) => {
    if (!isOpen) return;
    if (appState !== "background") {
      inTurn(lookAround).catch(() => {});
      return;
    }
    device.leaveWords(store.getState());
    timer.stop();
    saveQuietly(true);
  });

  /** Writes what waits at once, and completes when it is stored. */
  async function flush(): Promise<void> {
    if (!isOpen) return;
    timer.stop();
    await saveInTurn(true);
  }
  return { loaded, flush };
}
