// The native half of react-native-worklets and Reanimated. Animations run in a JavaScript runtime
// of their own, the UI runtime. Values are passed to the other runtime as references, from which it
// makes a copy.
import vm from "node:vm";
import { after, time } from "./clock.ts";
import { removeBuiltIns } from "./engine.ts";
import { animate } from "./views.ts";

type Reference = object | undefined;
type Fn = (...values: unknown[]) => unknown;
/** A runtime's global object, with functions that the worklets package adds. */
type Runtime = typeof globalThis & {
  __valueUnpacker: Fn;
  __remoteFunctionUnpacker: Fn;
  __shareableHostUnpacker: Fn;
  __shareableGuestUnpacker: Fn;
  __synchronizableUnpacker: Fn;
};

const app = globalThis as Runtime;
const ui: Runtime = vm.runInContext("globalThis", vm.createContext());

const copiers = new WeakMap<object, (runtime: Runtime) => unknown>();

function refer(copyTo: (runtime: Runtime) => unknown): object {
  const reference = { __serializableRef: true };
  copiers.set(reference, copyTo);
  return reference;
}

function copy(reference: Reference, runtime: Runtime): unknown {
  if (reference === undefined) return undefined;
  const copyTo = copiers.get(reference);
  if (!copyTo)
    throw new Error(`[Worklets] This can't be copied to the other runtime: ${reference}`);
  return copyTo(runtime);
}

const plain = (value: unknown) => refer(() => value);

function list(references: readonly Reference[]) {
  const items = [...references];
  return refer((runtime) => runtime.Array.from(items, (item) => copy(item, runtime)));
}

function object(references: Record<string, Reference>) {
  const parts: [string, Reference][] = [];
  // Also what it inherits.
  for (const name in references) parts.push([name, references[name]]);
  return refer((runtime) =>
    runtime.Object.fromEntries(parts.map(([name, part]) => [name, copy(part, runtime)])),
  );
}

function worklet(references: Record<string, Reference>) {
  const parts = object(references);
  /** What a worklet captures never changes, and copying it takes long. */
  const copies = new Map<Runtime, unknown>();
  return refer((runtime) => {
    if (!copies.has(runtime)) {
      copies.set(runtime, runtime.__valueUnpacker(copy(parts, runtime), "Worklet"));
    }
    return copies.get(runtime);
  });
}

/** The other runtime gets a stand-in, which it can't call but only pass back. */
function functionOf(home: Runtime, fn: Fn, name: string) {
  const reference = refer((runtime) => {
    if (runtime === home) return fn;
    const standIn = runtime.__remoteFunctionUnpacker(name || fn.name) as object;
    copiers.set(standIn, (other) => copy(reference, other));
    return standIn;
  });
  return reference;
}

/** A value of the UI runtime, which the app can read and write. */
function shareable(initial: Reference, decorateHost: Reference, decorateGuest: Reference) {
  let host: unknown;
  const reference = refer((runtime) => {
    if (runtime === app) {
      return app.__shareableGuestUnpacker(2, reference, copy(decorateGuest, app));
    }
    const create = () =>
      runtime.__shareableHostUnpacker(copy(initial, runtime), copy(decorateHost, runtime));
    return (host ??= create());
  });
  return reference;
}

/** Numbers and booleans that both runtimes read and write. */
const synchronizables = new WeakMap<object, unknown>();
function synchronizable(initial: unknown) {
  const reference = refer((runtime) => runtime.__synchronizableUnpacker(reference, true));
  synchronizables.set(reference, initial);
  return reference;
}

const workletsModuleOf = (home: Runtime) => ({
  loadUnpackersWithCode(...texts: string[]) {
    // Each comes with its place and its source map.
    for (let i = 0; i < texts.length; i += 3) ui.eval(`(${texts[i]}\n)()`);
  },
  createSerializableString: plain,
  createSerializableNumber: plain,
  createSerializableBoolean: plain,
  createSerializableBigInt: plain,
  createSerializableHostObject: plain,
  createSerializableUndefined: () => plain(undefined),
  createSerializableNull: () => plain(null),
  createSerializableArray: list,
  createSerializableObject: object,
  createSerializableWorklet: worklet,
  createSerializableLEGACY(value: Record<string, Reference>) {
    if (Object(value) !== value) return plain(value);
    return "__workletHash" in value ? worklet(value) : object(value);
  },
  createSerializableSet(values: Reference[]) {
    const items = list(values);
    return refer((runtime) => new runtime.Set(copy(items, runtime) as unknown[]));
  },
  createSerializableMap(keys: Reference[], values: Reference[]) {
    const entries = list(keys.map((key, i) => list([key, values[i]])));
    return refer((runtime) => new runtime.Map(copy(entries, runtime) as [unknown, unknown][]));
  },
  createSerializableRegExp: (source: string, flags: string) =>
    refer((runtime) => new runtime.RegExp(source, flags)),
  createSerializableNonWorkletFunction: (fn: Fn, name: string) => functionOf(home, fn, name),
  createShareable: (_id: number, initial: Reference, _now: boolean, ...decorate: Reference[]) =>
    shareable(initial, decorate[0], decorate[1]),
  createSynchronizable: synchronizable,
  synchronizableGetDirty: (reference: object) => synchronizables.get(reference),
  synchronizableSetDirty: (reference: object, value: unknown) =>
    void synchronizables.set(reference, value),
  scheduleOnRN(job: Reference, values: Reference) {
    after(0, () => (copy(job, app) as Fn)(...((copy(values, app) as unknown[]) ?? [])));
  },
  scheduleOnUI(jobs: Reference, values: Reference) {
    const given = copy(values, ui) as unknown[][];
    for (const [i, job] of (copy(jobs, ui) as Fn[]).entries()) {
      after(0, () => void job(...given[i]!));
    }
  },
  runOnUISync(job: Reference) {
    return copy((copy(job, ui) as Fn)() as Reference, home);
  },
  setDynamicFeatureFlag() {},
  getStaticFeatureFlag: () => false,
  getUIRuntimeHolder: () => ({}),
  getUISchedulerHolder: () => ({}),
});

/** The change of a view's properties that an animation asks for. */
interface Update {
  shadowNodeWrapper: { tag: number };
  updates: Record<string, unknown>;
}

/** Functions of the UI runtime that nothing depends on. */
const IGNORED = `__drainMicrotasks _dispatchCommand _maybeFlushUIUpdatesQueue _notifyAboutEnd
  _notifyAboutProgress _setGestureState _setGestureStateSync`;

/** Sets up the UI runtime and the app's access to it. */
export function installWorklets(): boolean {
  removeBuiltIns(ui);
  for (const name of IGNORED.split(/\s+/)) Object.assign(ui, { [name]() {} });
  const worklets = workletsModuleOf(ui);
  for (const [name, create] of Object.entries(worklets)) {
    if (name.startsWith("createSerializable")) Object.assign(ui, { [`_${name}`]: create });
  }
  Object.assign(ui, {
    global: ui,
    __DEV__: false,
    __RUNTIME_KIND: 2,
    __RUNTIME_NAME: "UI",
    _WORKLET: true,
    __workletsModuleProxy: worklets,
    performance: { now: time },
    HermesInternal: { enqueueJob: (job: () => void) => void Promise.resolve().then(job) },
    __nativeRequestAnimationFrame: (draw: Fn) => after(16, () => draw(time())),
    _getAnimationTimestamp: time,
    _toString: String,
    _updateProps: (changes: Update[]) =>
      changes.forEach(({ shadowNodeWrapper, updates }) => animate(shadowNodeWrapper.tag, updates)),
  });
  Object.assign(app, { __workletsModuleProxy: workletsModuleOf(app) });
  return true;
}

export function installReanimated(): boolean {
  let lastHandler = 0;
  const known = { registerEventHandler: () => (lastHandler += 1) };
  Object.assign(app, {
    _REANIMATED_IS_REDUCED_MOTION: false,
    // Nothing depends on the other functions.
    __reanimatedModuleProxy: new Proxy(known, {
      get: (_, name) => Reflect.get(known, name) ?? (() => {}),
    }),
  });
  return true;
}
